/*
 * Adds the message id to the player's SeenMotds only if it is absent, so a repeated run for the
 * same message changes nothing.
 */
namespace Studio.Game;

/// <summary>Records that the player has seen a message.</summary>
public sealed partial class MarkMOTDSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create(long motdId) => new() { MarkMotdSeen = new() { MotdId = motdId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!player.SeenMotds.Contains(MotdId))
        {
            player.SeenMotds.Add(MotdId);
        }

        return PlayerCommandResult.OK();
    }
}

namespace Studio.Game;

/// <summary>Forgets the player's turns in matches that are gone, such as those that others have called off.</summary>
public sealed partial class ForgetTurnsCommand : ISimpleCommand
{
    public static PlayerCommand Create(IEnumerable<string> matchIds) => new() { ForgetTurns = new() { MatchIds = { matchIds } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (string id in MatchIds)
        {
            player.PlayerTurnStates.Remove(id);
        }

        return PlayerCommandResult.OK();
    }
}

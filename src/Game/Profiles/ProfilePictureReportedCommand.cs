namespace Studio.Game;

/// <summary>Hides the picture of a player whom this player has reported.</summary>
public sealed partial class ProfilePictureReportedCommand : ISimpleCommand
{
    public static PlayerCommand Create(long playerId) => new() { ProfilePictureReported = new() { PlayerId = playerId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!player.ProfilePicturesReported.Contains(PlayerId))
        {
            player.ProfilePicturesReported.Add(PlayerId);
        }

        return PlayerCommandResult.OK();
    }
}

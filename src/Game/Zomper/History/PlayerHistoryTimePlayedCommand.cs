namespace Studio.Game;

/// <summary>Adds to the total time that the player has spent in matches.</summary>
public sealed partial class PlayerHistoryTimePlayedCommand : ISimpleCommand
{
    /// <param name="timePlayed">In seconds.</param>
    public static PlayerCommand Create(int timePlayed) => new() { PlayerHistoryTimePlayed = new() { SecondsPlayed = timePlayed } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (SecondsPlayed < 0)
        {
            return PlayerCommandResult.Error("invalid seconds played value");
        }

        player.PlayerStats ??= new();
        player.PlayerStats.SecondsPlayed += SecondsPlayed;
        return PlayerCommandResult.OK();
    }
}

namespace Studio.Game;

/// <summary>Records that the player's advertising id has been saved with the account.</summary>
public sealed partial class MarkAdIdRecordedCommand : ISimpleCommand
{
    public const string Counter = "ADID_Logged";

    public static PlayerCommand Create() => new() { MarkAdIdRecorded = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.Counters[Counter] = 1;
        return PlayerCommandResult.OK();
    }
}

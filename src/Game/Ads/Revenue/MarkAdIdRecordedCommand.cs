namespace Studio.Game;

/// <summary>Notes that the account knows by which id adverts know the player.</summary>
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

namespace Studio.Game;

/// <summary>Notes that the account knows by which id adverts know the player.</summary>
public sealed partial class MarkAdIdRecordedCommand : IPlayerCommand
{
    public const string Counter = "ADID_Logged";

    public static PlayerCommand Create() => new() { MarkAdIdRecorded = new() };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.Counters[Counter] = 1;
        return Task.FromResult(PlayerCommandResult.OK());
    }
}

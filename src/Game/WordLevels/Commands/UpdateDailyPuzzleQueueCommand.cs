namespace Studio.Game;

/// <summary>Replaces the word puzzles that the coming days bring.</summary>
public sealed partial class UpdateDailyPuzzleQueueCommand : IPlayerCommand
{
    public static PlayerCommand Create(IEnumerable<string> newQueue) => new() { UpdateDailyPuzzleQueue = new() { NewQueue = { newQueue } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        player.DailyPuzzleQueueRevised.Clear();
        player.DailyPuzzleQueueRevised.Add(NewQueue);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}

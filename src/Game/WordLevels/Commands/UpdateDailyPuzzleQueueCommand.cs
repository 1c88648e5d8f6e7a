/*
 * Swaps the player's stored puzzle queue for the one in the command.
 */
namespace Studio.Game;

/// <summary>Replaces the word puzzles of the coming days.</summary>
public sealed partial class UpdateDailyPuzzleQueueCommand : ISimpleCommand
{
    public static PlayerCommand Create(IEnumerable<string> newQueue) => new() { UpdateDailyPuzzleQueue = new() { NewQueue = { newQueue } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // Add appends, so without clearing first the old puzzles would stay ahead of the new ones.
        player.DailyPuzzleQueueRevised.Clear();
        player.DailyPuzzleQueueRevised.Add(NewQueue);
        return PlayerCommandResult.OK();
    }
}

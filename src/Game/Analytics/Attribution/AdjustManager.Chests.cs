namespace Studio.Game;

// The first chests that turns have filled.
public sealed partial class AdjustManager
{
    private const int CountedChests = 5;

    private static readonly Dictionary<string, StatsAction> _firstChests = new()
    {
        ["wood"] = StatsAction.wooden_turn_chest_1,
        ["silver"] = StatsAction.silver_turn_chest_1,
        ["gold"] = StatsAction.golden_turn_chest_1,
    };

    /// <summary>Tells of the first five chests of each kind.</summary>
    public void LogTurnChest(string chestType)
    {
        string counter = "chest_opened_" + chestType;
        int opened = GameState.Player.GetCounterValue(counter);
        if (opened >= CountedChests)
        {
            return;
        }

        if (_firstChests.TryGetValue(chestType, out var first))
        {
            var action = first + opened;
            LogEvent(action.ToString());
            Stats.Count(action);
        }

        SetCounterCommand.IncrementCounter(counter).Enqueue().WrapErrors();
    }
}

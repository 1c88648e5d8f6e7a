/*
 * Turns the opening of a turn chest into an attribution event and an analytics action, for the
 * first five chests of each kind. LogTurnChest reads the player's counter for the kind, uses it as
 * an index into _chests, and then enqueues an increment. The count lives in the player's record,
 * so it isn't reset by a restart.
 */
namespace Studio.Game;

// Reports the first turn chests that players fill.
public sealed partial class AdjustManager
{
    public const string wooden_turn_chest_1 = "i2c5gq";
    public const string wooden_turn_chest_2 = "y9f8yt";
    public const string wooden_turn_chest_3 = "fcygm8";
    public const string wooden_turn_chest_4 = "xgpoj6";
    public const string wooden_turn_chest_5 = "bwzcc2";
    public const string silver_turn_chest_1 = "g6toc2";
    public const string silver_turn_chest_2 = "b2t6s9";
    public const string silver_turn_chest_3 = "u8hihf";
    public const string silver_turn_chest_4 = "c3ago3";
    public const string silver_turn_chest_5 = "u7bgk4";
    public const string golden_turn_chest_1 = "sqi7po";
    public const string golden_turn_chest_2 = "v2wiuf";
    public const string golden_turn_chest_3 = "e5m4dz";
    public const string golden_turn_chest_4 = "n3t2q2";
    public const string golden_turn_chest_5 = "n8n3o9";

    /// <summary>
    /// Must not exceed the length of any token array in _chests, since a count below it is used as
    /// an index.
    /// </summary>
    private const int CountedChests = 5;

    private static readonly Dictionary<string, (StatsAction First, string[] Tokens)> _chests = new()
    {
        ["wood"] = (StatsAction.wooden_turn_chest_1, [wooden_turn_chest_1, wooden_turn_chest_2, wooden_turn_chest_3, wooden_turn_chest_4, wooden_turn_chest_5]),
        ["silver"] = (StatsAction.silver_turn_chest_1, [silver_turn_chest_1, silver_turn_chest_2, silver_turn_chest_3, silver_turn_chest_4, silver_turn_chest_5]),
        ["gold"] = (StatsAction.golden_turn_chest_1, [golden_turn_chest_1, golden_turn_chest_2, golden_turn_chest_3, golden_turn_chest_4, golden_turn_chest_5]),
    };

    /// <summary>Reports a turn chest, if it is among the first five of its kind.</summary>
    public void LogTurnChest(string chestType)
    {
        string counter = "chest_opened_" + chestType;
        int opened = GameState.Player.GetCounterValue(counter);
        // The count excludes this chest, so 0 means the first one. From 5 on, nothing is sent and
        // the counter stays put.
        if (opened >= CountedChests)
        {
            return;
        }

        if (_chests.TryGetValue(chestType, out var kind))
        {
            // For the third silver chest, opened is 2: this sends silver_turn_chest_3 and counts
            // silver_turn_chest_1 + 2. The actions of a kind therefore need consecutive values in
            // the enum.
            LogEvent(kind.Tokens[opened]);
            Stats.Count(kind.First + opened);
        }

        // Runs for kinds missing from _chests too, so their counters also rise to 5.
        SetCounterCommand.IncrementCounter(counter).Enqueue().WrapErrors();
    }
}

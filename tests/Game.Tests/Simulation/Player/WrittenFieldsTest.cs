namespace Studio.Game.Tests;

/// <summary>
/// Every field of the player record that the game reads must also be written by it. Tests that set a field themselves wouldn't notice if nothing else
/// does.
/// </summary>
public sealed class WrittenFieldsTest
{
    private const string Authors = "content: written by its authors";
    private const string Developers = "word levels and daily puzzles have no screen; developers play them";

    /// <summary>Records and single fields that the game reads but never writes, with the reason why they exist.</summary>
    private static readonly Dictionary<string, string> _reasons = new()
    {
        ["AssetRef"] = Authors,
        ["LootTableOutcome"] = Authors,
        ["PrizeWheelItem"] = Authors,
        ["CoinLetter"] = Developers,
        ["DailyPuzzleProgression"] = Developers,
        ["DailyPuzzleState"] = Developers,
        ["WordLevelPersistentState"] = Developers,
        ["WordStagePersistentState"] = Developers,
        ["Player.DailyPuzzle"] = Developers,
        ["DailyChallengeState.GameInProgress"] = "the daily challenge has no game; older records may hold one",
        ["DuelJourneyLocalState.GameState"] = "older records hold a journey's match here, which moves to the others",
        ["PlayerStatistics.NumYatzys"] = "older records and other players' profiles have it, and the statistics show it then",
        ["PlayerTurnState.UsedPowerUps"] = "only emptied, in older records",
        ["RaceModeState.ClaimedRewards"] = "older records mark a won race; now a new one takes its place",
    };

    [Fact]
    public void Every_player_field_that_the_game_reads_is_also_written()
    {
        // StoredTimes only corrects times in the future, and AdminManager only serves developers.
        var found = new WrittenFields(typeof(Player).Assembly, "StoredTimes", "AdminManager").FindReadOnly(typeof(Player))
            .Select(field => _reasons.ContainsKey(field) ? field : field.Split('.')[0]).Distinct();
        Assert.Equal(_reasons.Keys.Order(), found.Order());
    }
}

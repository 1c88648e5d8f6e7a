/*
 * Builds the answers of services with a challenge of seven daily events and one event for the
 * whole week. Describe shifts the start of the week into the past, so that the third day is
 * running or has just ended, or the week is over. GetPoints is the one source of scores: Init and
 * Answer use it for the services, and RankingChallengeScenes for the player's saved days.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Fake services with a ranking challenge on its third day.</summary>
internal sealed class SampleRankingChallenge : SampleServices
{
    public const long WeekId = 9_000_001;

    private const int Day = 86_400;

    /// <summary>The player's points today; 0 if they haven't played yet.</summary>
    public int Points { get; init; } = 7250;

    /// <summary>Whether the third day, or the whole week, has ended.</summary>
    public bool IsDayOver { get; init; }

    public bool IsWeekOver { get; init; }

    public bool HasChallenge { get; init; } = true;

    /// <summary>
    /// Days are numbered from 0, so the third day has the id 8,000,003. Answer subtracts DayId(0)
    /// to get the index back.
    /// </summary>
    public static long DayId(int day) => 8_000_001 + day;

    protected override JsonObject Init() => new()
    {
        ["CurrentPlayer"] = Profile(Me),
        ["AvatarOptions"] = new JsonArray("fox"),
        ["Bots"] = new JsonArray([.. Enumerable.Range(600, 80).Select(id => (JsonNode)id)]),
        ["EventInit"] = new JsonObject
        {
            ["MyEventState"] = new JsonObject
            {
                ["Registered"] = true,
                ["ParticipantId"] = Me,
                ["PlayerId"] = Me,
                ["ActiveEventState"] = new JsonArray([.. Enumerable.Range(0, 3).Select(day => State(DayId(day), "Day", GetPoints(day))), State(WeekId, "Week", GetPoints(-1))]),
            },
            ["Catalog"] = new JsonObject
            {
                ["ActiveEvents"] = HasChallenge ? new JsonArray([.. Enumerable.Range(0, 7).Select(day => Describe(DayId(day), "Daily", day, 1)), Describe(WeekId, "Weekly", 0, 7)]) : [],
            },
        },
    };

    /// <summary>
    /// The week's id minus DayId(0) is 1,000,000, which is no day, so GetPoints returns the points
    /// of the week. The two opponents have 900 points fewer than the player.
    /// </summary>
    protected override JsonObject Answer(string address, JsonNode? body) => address.Contains("RefreshEventLeaderboard", StringComparison.Ordinal)
        ? new()
        {
            ["UpdatedLeaderboard"] = new JsonObject
            {
                ["EventId"] = (long)body!["EventId"]!,
                ["Scores"] = new JsonArray([.. new[] { Me, 101, 104 }.Select(id => new JsonObject { ["PlayerId"] = id, ["Score"] = GetPoints((int)((long)body["EventId"]! - DayId(0))) - (id == Me ? 0 : 900) })]),
            },
        }
        : [];

    /// <param name="day">The index of a day from 0 to 2; any other value means the whole week.</param>
    public int GetPoints(int day) => day switch { 0 => 5600, 1 => 8300, 2 => Points, _ => Points > 0 ? 13_900 + Points : 13_900 };

    private static JsonObject State(long id, string name, int points) => new() { ["EventId"] = id, ["Scores"] = new JsonObject { [name] = points } };

    private JsonObject Describe(long id, string kind, int first, int days)
    {
        long now = new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds();
        // The third day is running for 30,000 seconds, 8 hours and 20 minutes, unless a flag is
        // set. Then the day or the week ended 600 seconds ago, well after the 120 seconds until
        // prizes can be claimed. IsWeekOver wins if both are set.
        long start = now - (IsWeekOver ? (7 * Day) + 600 : IsDayOver ? (3 * Day) + 600 : (2 * Day) + 30_000) + (first * Day);
        // The name is also the key of the scores in State, so it has to match the names that Init
        // passes there.
        string name = kind == "Daily" ? "Day" : "Week";
        // Weekly prizes are three times the daily ones: 8, 5, 3 and 1 become 24, 15, 9 and 3.
        int scale = kind == "Daily" ? 1 : 3;
        return new()
        {
            ["UniqueId"] = id,
            ["StartsOn"] = start,
            ["EndsOn"] = start + (days * Day),
            ["ClaimableOn"] = start + (days * Day) + 120,
            ["TemplateName"] = name,
            ["Configuration"] = new JsonObject
            {
                ["Scope"] = new JsonObject { ["Global"] = new JsonObject { ["Type"] = "RankingChallenge" + kind } },
                ["Registration"] = new JsonObject { ["Ruleset"] = $$"""{"Actions":["RankingChallenge{{kind}}"]}""" },
                ["Scoring"] = new JsonObject { ["Ruleset"] = $$"""{"Actions":["RankingChallenge{{kind}}"]}""", ["PrimaryScoreName"] = name },
                ["Presentation"] = new JsonObject(),
                ["RewardStructure"] = new JsonObject { ["Tiers"] = new JsonArray(Prize(1, 1, "royal", 8 * scale), Prize(2, 3, "gold", 5 * scale), Prize(4, 10, "silver", 3 * scale), Prize(11, 25, "wood", scale)) },
            },
        };
    }
}

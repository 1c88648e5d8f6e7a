/*
 * Builds the answers of services with a single event that lasts three days. Type decides nearly
 * everything about it: how points are computed, which action scores, which texts are used and what
 * can be won. Init describes the event and the player's score, and Answer handles score changes,
 * claims and the leaderboard. Both rely on Describe and on the same points, so that a rank and its
 * score agree.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Fake services with one event and a leaderboard of fifty players.</summary>
internal sealed class SampleScoreEvent : SampleServices
{
    public const long EventId = 6_000_001;

    private const int Day = 86_400;

    /// <summary>"HighScore", "TotalScore", "Solo" or "Global".</summary>
    public string Type { get; init; } = "HighScore";

    /// <summary>The player's rank, starting at 0; -1 if they haven't played yet.</summary>
    public int Place { get; init; } = 9;

    /// <summary>The player's points in an event without opponents.</summary>
    public int Wins { get; init; } = 9;

    /// <summary>Seconds until the event starts; negative if it has already started.</summary>
    public int BeginsIn { get; init; } = -Day;

    /// <summary>
    /// Without opponents there is no rank to derive points from, so Wins counts directly.
    /// </summary>
    private int MyPoints => Type == "Solo" ? Wins : FindPoints(Place);

    private bool IsForBest => Type == "HighScore";

    protected override JsonObject Init() => new()
    {
        ["CurrentPlayer"] = Profile(Me),
        ["AvatarOptions"] = new JsonArray("fox"),
        ["Bots"] = new JsonArray([.. Enumerable.Range(600, 40).Select(id => Profile(id))]),
        ["EventInit"] = new JsonObject
        {
            ["MyEventState"] = new JsonObject
            {
                ["Registered"] = true,
                ["ParticipantId"] = Me,
                ["PlayerId"] = Me,
                ["ActiveEventState"] = Place < 0 ? [] : new JsonArray(
                    new JsonObject { ["EventId"] = EventId, ["Scores"] = new JsonObject { ["Score"] = MyPoints } }),
            },
            ["Catalog"] = new JsonObject { ["ActiveEvents"] = new JsonArray(Describe()) },
        },
    };

    /// <summary>
    /// The address selects the answer, and an unknown one gets an empty object. A claim yields a
    /// prize only for "Global" and the first ten places. It is the tier of places 3 to 9, which
    /// fits the default Place of 9. The leaderboard has 50 seats, from 0 to 49, and the player
    /// replaces the one at Place.
    /// </summary>
    protected override JsonObject Answer(string address, JsonNode? body) =>
        address.Contains("IncrementScore", StringComparison.Ordinal) ? new() { ["Score"] = MyPoints + (int)body!["Amount"]! } :
        address.Contains("ClaimRewards", StringComparison.Ordinal) ? new()
        {
            ["Rank"] = Place,
            ["PrizeTier"] = Type == "Global" && Place < 10 ? Prize(3, 9, "silver", 4) : null,
            ["FullConfiguration"] = Describe(),
        }
        : address.Contains("RefreshEventLeaderboard", StringComparison.Ordinal) ? new()
        {
            ["UpdatedLeaderboard"] = new JsonObject
            {
                ["EventId"] = EventId,
                ["Scores"] = new JsonArray([.. Enumerable.Range(0, 50).Select(i => new JsonObject { ["PlayerId"] = i == Place ? Me : 100 + i, ["Score"] = FindPoints(i) })]),
            },
        }
        : [];

    /// <summary>
    /// Points fall evenly with the rank. Place 9 has 7850 - 450 = 7400 points if the best match
    /// counts, and 61,350 - 10,350 = 51,000 otherwise.
    /// </summary>
    private int FindPoints(int place) => IsForBest ? 7850 - (place * 50) : 61_350 - (place * 1150);

    private JsonObject Describe()
    {
        long start = new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds() + BeginsIn;
        // The two remaining types get their action from their own name, such as "HighScoreEvent".
        string action = Type == "Solo" ? "DailyWins" : Type == "Global" ? "DailyTotalScore" : Type + "Event";
        string name = Type == "Solo" ? "week_wins" : "weekend_points";
        // Only "Solo" has a short name of its own, "week_wins_short"; the other types use the full
        // name twice. "Solo" has a single tier from 0 to 15, "Global" has five that end at place
        // 24, and the other two types have no prizes.
        return new()
        {
            ["UniqueId"] = EventId,
            ["StartsOn"] = start,
            ["EndsOn"] = start + (3 * Day),
            ["ClaimableOn"] = start + (3 * Day) + 120,
            ["TemplateName"] = name,
            ["Configuration"] = new JsonObject
            {
                ["Scope"] = Type == "Solo" ? new JsonObject { ["Solo"] = new JsonObject() }
                    : new JsonObject { ["Global"] = Type == "Global" ? new JsonObject() : new JsonObject { ["Type"] = Type } },
                ["Registration"] = new JsonObject { ["Ruleset"] = $$"""{"Actions":["{{action}}"]}""" },
                ["Scoring"] = new JsonObject { ["Ruleset"] = $$"""{"Actions":["{{action}}"]}""", ["PrimaryScoreName"] = "Score" },
                ["Presentation"] = new JsonObject
                {
                    ["FullNameKey"] = name + "_name",
                    ["ShortNameKey"] = name + (Type == "Solo" ? "_short" : "_name"),
                    ["RulesShortKey"] = name + "_rules",
                    ["HudIconPrefab"] = Type == "Solo" ? "crown" : "fire",
                },
                ["RewardStructure"] = new JsonObject
                {
                    ["Tiers"] = Type == "Solo" ? new JsonArray(Prize(0, 15, "gold", 5))
                        : Type == "Global" ? new JsonArray(Prize(0, 0, "royal", 20), Prize(1, 1, "gold", 12), Prize(2, 2, "silver", 8), Prize(3, 9, "silver", 4), Prize(10, 24, "wood", 2))
                        : [],
                },
            },
        };
    }
}

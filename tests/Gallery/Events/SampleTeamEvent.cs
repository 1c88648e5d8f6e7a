/*
 * Builds the JSON that the event services would send for one team event. Init gives the first
 * load, with the player's registration and the catalog, and Answer gives later replies, which are
 * either a claimed prize or the two leaderboards. Both describe the event through Describe, and
 * claimed and listed prizes come from Prize, so their shapes agree. Each call builds new nodes,
 * because a JsonNode can have only one parent.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>A team event, in the format of the services.</summary>
internal sealed class SampleTeamEvent
{
    /// <summary>
    /// Length of the event in seconds, 7 × 86,400. With the default BeginsIn of -200,000, the event
    /// ends 404,800 seconds after now.
    /// </summary>
    private const int Week = 604_800;

    public long Id => 1_000_001;

    /// <summary>Seconds until the event starts; negative if it has already started.</summary>
    public int BeginsIn { get; init; } = -200_000;

    /// <summary>Number of players with points.</summary>
    public int Players { get; init; } = 7;

    /// <summary>The points that a member needs for a share of the team's prize.</summary>
    public int LeastPoints { get; init; }

    public JsonObject Init(long me, long now) => new()
    {
        ["MyEventState"] = new JsonObject
        {
            ["Registered"] = true,
            ["ParticipantId"] = me,
            ["PlayerId"] = me,
            ["ActiveEventState"] = new JsonArray(new JsonObject { ["EventId"] = Id, ["Scores"] = new JsonObject { ["TeamPoints"] = 48_250 } }),
        },
        ["Catalog"] = new JsonObject { ["ActiveEvents"] = new JsonArray(Describe(now)) },
    };

    /// <summary>
    /// The player takes row 2 in place of ID 102, with 71,350 - 18,800 = 52,550 points, so they
    /// appear only if Players is at least 3. Row 7 still has 5,550 points; from row 8 on, the
    /// points would be negative. An address with ClaimRewards gets rank 1, the second place as
    /// ranks count from 0, and the same gold prize that Describe lists for it.
    /// </summary>
    public JsonObject Answer(string address, long me) => address.Contains("ClaimRewards", StringComparison.Ordinal)
        ? new() { ["Rank"] = 1, ["PrizeTier"] = Prize(1, 1, "gold", 8), ["FullConfiguration"] = Describe(new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds()) }
        : new()
        {
            ["UpdatedLeaderboard"] = Table(Enumerable.Range(0, Players).Select(i => (i == 2 ? me : 100L + i, 71_350 - (i * 9_400))), LeastPoints),
            ["UpdatedTeamLeaderboard"] = Table(Enumerable.Range(0, 9).Select(i => (20L + i, 1_204_150 - (i * 112_300)))),
        };

    private JsonObject Describe(long now) => new()
    {
        ["UniqueId"] = Id,
        ["StartsOn"] = now + BeginsIn,
        ["EndsOn"] = now + BeginsIn + Week,
        ["TemplateName"] = "team_event_total",
        ["Configuration"] = new JsonObject
        {
            ["Scope"] = new JsonObject { ["League"] = new JsonObject { ["Type"] = "TeamEventTotal" } },
            ["Registration"] = new JsonObject { ["Ruleset"] = """{"Actions":["TeamEventTotal"]}""" },
            ["Scoring"] = new JsonObject { ["Ruleset"] = """{"Actions":["TeamEventTotal"]}""", ["PrimaryScoreName"] = "TeamPoints" },
            ["Presentation"] = new JsonObject { ["FullNameKey"] = "team_event_total_name", ["RulesShortKey"] = "team_event_total_rules", ["HudIconPrefab"] = "hundred-points" },
            ["TeamConfig"] = new JsonObject { ["HasInterTeamLeaderboard"] = true },
            ["RewardStructure"] = new JsonObject { ["Tiers"] = new JsonArray(Prize(0, 0, "royal", 12), Prize(1, 1, "gold", 8), Prize(2, 2, "silver", 6), Prize(3, 9, "wood", 4)) },
        },
    };

    private JsonObject Table(IEnumerable<(long Id, int Points)> places, int leastPoints = 0) => new()
    {
        ["EventId"] = Id,
        ["LeastPoints"] = leastPoints,
        ["Scores"] = new JsonArray([.. places.Select(place => new JsonObject { ["PlayerId"] = place.Id, ["Score"] = place.Points })]),
    };

    /// <summary>
    /// Both thresholds are inclusive, so 3 to 9 covers seven places.
    /// </summary>
    private static JsonObject Prize(int first, int last, string chest, int gems) => new()
    {
        ["ThresholdType"] = 0,
        ["StartThreshold"] = first,
        ["EndThreshold"] = last,
        ["Presentation"] = "chest-" + chest,
        ["Rewards"] = new JsonObject { ["Grants"] = new JsonArray(new JsonObject { ["grantType"] = "ResourceGrant", ["grantSubjectId"] = "e_resource_gems", ["grantAmount"] = gems }) },
    };
}

/*
 * Builds the answers of services that know two duel journeys, a week apart. Init puts both into
 * the event catalog, and Describe computes their times from the current time and DaysPassed, so a
 * scene looks the same on any date. Other requests get an empty answer. The properties have to be
 * set on creation, before the services are entered.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Fake services with a duel journey, and the one that follows.</summary>
internal sealed class SampleJourney : SampleServices
{
    private const int Day = 86_400;

    /// <summary>
    /// BOSS and LEVELS stand without quotes, so that they become JSON numbers when Describe
    /// replaces them. The replacement is case-sensitive, which leaves "BossConfig" and "NumLevels"
    /// intact.
    /// </summary>
    private const string Way = """
        {"SeedSource":"EventId","BossConfig":{"FirstEvent":1704261600,"RecurSeconds":604800,"IndexOffset":BOSS},"Levels":[{"PickChance":100,"NumLevels":LEVELS,"BotDifficulties":[{"MinLevel":1,"MaxLevel":4,"BotDifficultyEtid":"bot_difficulty_dj_easy"},{"MinLevel":5,"MaxLevel":7,"BotDifficultyEtid":"bot_difficulty_dj_medium"},{"MinLevel":8,"BotDifficultyEtid":"bot_difficulty_dj_hard"}]}],"ReviveCosts":[{"MinLevelsLeft":1,"CoinCost":10}]}
        """;

    /// <summary>The index of the boss.</summary>
    public int Boss { get; init; }

    public int Levels { get; init; } = 10;

    public bool HasJourney { get; init; } = true;

    /// <summary>Days since the start of the first journey. Each lasts five days, and the next one starts a week later.</summary>
    public double DaysPassed { get; init; } = 2.1;

    /// <summary>
    /// The id of the first journey; the following one has this id plus 1.
    /// </summary>
    public static long Id => 12_000_104;

    protected override JsonObject Init() => new()
    {
        ["CurrentPlayer"] = Profile(Me),
        ["AvatarOptions"] = new JsonArray("fox", "owl", "panda", "penguin", "robot", "ninja", "lion", "koala", "cook", "astronaut", "man-curly-hair", "woman-red-hair", "tiger-face", "prince"),
        ["EventInit"] = new JsonObject
        {
            ["MyEventState"] = new JsonObject { ["Registered"] = true, ["ParticipantId"] = Me, ["PlayerId"] = Me, ["ActiveEventState"] = new JsonArray() },
            ["Catalog"] = new JsonObject { ["ActiveEvents"] = HasJourney ? new JsonArray(Describe(0), Describe(1)) : [] },
        },
    };

    protected override JsonObject Answer(string address, JsonNode? body) => [];

    /// <summary>
    /// The offset cancels out the weeks since FirstEvent. With Boss = 2 and 100 weeks, (2 - 100) %
    /// 8 is -2, and adding 8 gives 6; 100 + 6 leaves 2 when divided by 8. Adding the week gives
    /// both journeys the same offset, so the second one has the next boss.
    /// </summary>
    private JsonObject Describe(int week)
    {
        long now = new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds();
        // With 2.1 days passed, the first journey has 2.9 days left, and the second starts in 4.9
        // days.
        long start = now - (long)(DaysPassed * Day) + (week * 7 * Day);
        return new()
        {
            ["UniqueId"] = Id + week,
            ["StartsOn"] = start,
            ["EndsOn"] = start + (5 * Day),
            ["TemplateName"] = "duel_journey",
            ["Configuration"] = new JsonObject
            {
                // The boss depends on the week of the journey. The offset is chosen so that the requested boss appears.
                ["Scope"] = new JsonObject { ["Journey"] = new JsonObject { ["GenerationConfig"] = Way.Replace("LEVELS", $"{Levels}", StringComparison.Ordinal).Replace("BOSS", $"{((Boss - (int)Math.Round((start - 1704261600) / 604800.0) + week) % 8) + 8}", StringComparison.Ordinal) } },
                ["Registration"] = new JsonObject { ["Ruleset"] = """{"Actions":["JourneyCompleted"]}""" },
                ["Scoring"] = new JsonObject { ["Ruleset"] = """{"Actions":["JourneyCompleted"]}""", ["PrimaryScoreName"] = "Duels" },
                ["Presentation"] = new JsonObject(),
                ["RewardStructure"] = new JsonObject
                {
                    ["Tiers"] = new JsonArray(new JsonObject
                    {
                        ["ThresholdType"] = 0,
                        ["Presentation"] = "chest-gold",
                        ["Rewards"] = new JsonObject { ["ChestType"] = "gold", ["Grants"] = new JsonArray(new JsonObject { ["grantType"] = "ResourceGrant", ["grantSubjectId"] = "e_resource_gems", ["grantAmount"] = 30 }) },
                    }),
                },
            },
        };
    }
}

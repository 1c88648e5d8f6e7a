using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The authored rules of the leagues.</summary>
/// <param name="RecurBaseTime">
/// When the first season began, in Unix seconds. Neither this nor the duration must ever change, because games use a season's number to remember that
/// they have received its prize.
/// </param>
/// <param name="RecurSeconds">The duration of a season.</param>
/// <param name="MaxScore">The maximum number of points for a single request.</param>
/// <param name="Tiers">The tiers, from the lowest to the highest.</param>
/// <param name="Actions">The actions that earn points, in the format that games read.</param>
internal sealed record LeagueSettings(
    long RecurBaseTime, long RecurSeconds, int MaxScore, LeagueTier[] Tiers, [property: JsonConverter(typeof(ForGames<GameFiles.LeagueAction[], JsonArray>))] JsonArray Actions)
{
    private readonly Dictionary<string, int> _steps = Tiers.Select((tier, step) => (tier.Id, step)).ToDictionary();
    private byte[]? _json;

    public long RecurSeconds { get; } = ServiceData.AboveZero(RecurSeconds);

    public static LeagueSettings Read(IConfiguration configuration) => ServiceData.Read<LeagueSettings>(configuration, "leagues.json");

    /// <summary>Returns the number of the season at the given time, starting at 1.</summary>
    public int SeasonAt(long time) => (int)((time - RecurBaseTime) / RecurSeconds) + 1;

    public long EndOf(int season) => RecurBaseTime + (season * RecurSeconds);

    /// <summary>Returns the tier with this id, or the lowest one if it no longer exists.</summary>
    public LeagueTier Find(string tierId) => Tiers[_steps.GetValueOrDefault(tierId)];

    /// <summary>
    /// Returns the tier that is the given number of steps higher (or lower, if negative), limited to the highest and the lowest one.
    /// </summary>
    public LeagueTier Move(LeagueTier tier, int steps) => Tiers[Math.Clamp(_steps[tier.Id] + steps, 0, Tiers.Length - 1)];

    /// <summary>Returns the rules in the format that games read. Each game requests them when it starts.</summary>
    public JsonNode? ToJson() => RawJson.From(_json ??= RawJson.Write(new JsonObject
    {
        ["Enabled"] = true,
        ["RecurSeconds"] = RecurSeconds,
        ["RecurBaseTime"] = RecurBaseTime,
        ["Tiers"] = new JsonArray([.. Tiers.Select(tier => new JsonObject
        {
            ["Id"] = tier.Id,
            ["PromotionCount"] = tier.Rise,
            ["StayCount"] = tier.Stay,
            ["DemotionCount"] = tier.Fall,
            ["TintColor"] = tier.Color,
            ["Rewards"] = LeaguePrizes.ToJson(tier),
        })]),
        ["Actions"] = Actions.DeepClone(),
    }));
}

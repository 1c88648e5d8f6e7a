using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The authored rules of the leagues.</summary>
/// <param name="RecurBaseTime">
/// When the first season began, in Unix seconds. Neither this nor the length ever changes: games know by a season's number that they
/// have had its prize.
/// </param>
/// <param name="RecurSeconds">How long a season takes.</param>
/// <param name="MaxScore">Nobody earns more at once.</param>
/// <param name="Tiers">The ladder, from its foot.</param>
/// <param name="Actions">What brings points, as games read it.</param>
internal sealed record LeagueSettings(
    long RecurBaseTime, long RecurSeconds, int MaxScore, LeagueTier[] Tiers, [property: JsonConverter(typeof(ForGames<GameFiles.LeagueAction[], JsonArray>))] JsonArray Actions)
{
    private readonly Dictionary<string, int> _steps = Tiers.Select((tier, step) => (tier.Id, step)).ToDictionary();
    private byte[]? _json;

    public long RecurSeconds { get; } = ServiceData.AboveZero(RecurSeconds);

    public static LeagueSettings Read(IConfiguration configuration) => ServiceData.Read<LeagueSettings>(configuration, "leagues.json");

    /// <summary>Seasons are counted from 1.</summary>
    public int SeasonAt(long time) => (int)((time - RecurBaseTime) / RecurSeconds) + 1;

    public long EndOf(int season) => RecurBaseTime + (season * RecurSeconds);

    /// <summary>A tier that is no more counts as the first.</summary>
    public LeagueTier Find(string tierId) => Tiers[_steps.GetValueOrDefault(tierId)];

    /// <summary>Gives the tier some steps up or down the ladder, or its end.</summary>
    public LeagueTier Move(LeagueTier tier, int steps) => Tiers[Math.Clamp(_steps[tier.Id] + steps, 0, Tiers.Length - 1)];

    /// <summary>The rules as games read them: each gets them at its start.</summary>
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

using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A single event of a series, with its times in Unix seconds.</summary>
internal sealed record TimedEvent(long Id, EventSeries Series, long StartsOn, long EndsOn)
{
    /// <summary>Tolerance at the start: the clock of a game that has been open for days may be ahead by this much.</summary>
    private const int SecondsForFirst = 30;

    /// <summary>Tolerance at the end, for results of the last moments that arrive late.</summary>
    private const int SecondsForLast = 120;

    public bool HasBegun(long now) => StartsOn <= now + SecondsForFirst;

    public bool IsOpen(long now) => HasBegun(now) && now < EndsOn + SecondsForLast;

    /// <summary>Returns true if the event's leaderboards no longer change.</summary>
    public bool IsClosed(long now) => now >= EndsOn + SecondsForLast;

    /// <summary>Returns the event in the format that games read.</summary>
    public JsonObject ToJson()
    {
        var configuration = (JsonObject)Series.Configuration.DeepClone();
        configuration["RewardStructure"] = new JsonObject { ["Tiers"] = new JsonArray([.. Series.Prizes.Select(prize => prize.ToJson())]) };
        return new()
        {
            ["UniqueId"] = Id,
            ["StartsOn"] = StartsOn,
            ["EndsOn"] = EndsOn,
            ["ClaimableOn"] = EndsOn + SecondsForLast,
            ["TemplateName"] = Series.TemplateName,
            ["Configuration"] = configuration,
        };
    }
}

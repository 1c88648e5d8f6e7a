using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>One event of a series, with its time in Unix seconds.</summary>
internal sealed record TimedEvent(long Id, EventSeries Series, long StartsOn, long EndsOn)
{
    /// <summary>The clock of a game that has been open for days may be ahead by this.</summary>
    private const int SecondsForFirst = 30;

    /// <summary>What was played at the last moment may still arrive.</summary>
    private const int SecondsForLast = 120;

    public bool HasBegun(long now) => StartsOn <= now + SecondsForFirst;

    public bool IsOpen(long now) => HasBegun(now) && now < EndsOn + SecondsForLast;

    /// <summary>The event's tables don't change any more.</summary>
    public bool IsClosed(long now) => now >= EndsOn + SecondsForLast;

    /// <summary>Gives the form in which games read it.</summary>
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

using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>
/// A recurring event. Its number and times must never change, because games use an event's id to remember that they have received its prize. For
/// other times, create a new series.
/// </summary>
/// <param name="Series">The number of the series, starting at 1.</param>
/// <param name="FirstOn">When the first event begins, in Unix seconds.</param>
/// <param name="EverySeconds">The time from the start of one event to the start of the next.</param>
/// <param name="LastsSeconds">The duration of each event.</param>
/// <param name="MaxScore">The maximum number of points for a single request.</param>
/// <param name="Configuration">All other properties, in the format that games read.</param>
/// <param name="Rivals">Defines the bots on the event's leaderboards, or null if there are none.</param>
/// <param name="Sum">
/// The series with the same times that adds up the same matches. A player's best result can't be higher than that total. 0 if there is none.
/// </param>
/// <param name="BestsOf">
/// The series whose best results are added up in this one; points that games report for this one directly are ignored. 0 if there is none.
/// </param>
/// <param name="IsForBest">True if only each player's best result counts, false if all points are added up.</param>
/// <param name="PaysLate">
/// True if games request the prize with "ClaimRewards". The services then know which players still lack it, and can tell them even after months. For
/// other events, games report at their start which ones aren't settled.
/// </param>
internal sealed record EventSeries(
    int Series, string TemplateName, long FirstOn, long EverySeconds, long LastsSeconds, int MaxScore, EventPrize[] Prizes,
    [property: JsonConverter(typeof(ForGames<GameFiles.Event, JsonObject>))] JsonObject Configuration,
    EventRivals? Rivals = null, int Sum = 0, int BestsOf = 0, bool IsForBest = false, bool PaysLate = false)
{
    public long EverySeconds { get; } = ServiceData.AboveZero(EverySeconds);

    /// <summary>The name under which games store the points.</summary>
    public string ScoreName { get; } = (string)Configuration["Scoring"]!["PrimaryScoreName"]!;

    /// <summary>The points of a good match.</summary>
    public int GoodScore => Math.Min(MaxScore, 5000);

    /// <summary>True if teams compete with each other.</summary>
    public bool IsForTeams { get; } = Configuration.ContainsKey("TeamConfig");

    /// <summary>True if players compete with each other, on leaderboards with a limited number of places.</summary>
    public bool HasBoards { get; } = Configuration["Scope"]!["Global"] is not null;

    /// <summary>True if each player plays alone for prizes at certain thresholds.</summary>
    public bool IsSolo => !IsForTeams && !HasBoards;

    /// <summary>True if players don't join the event here: games store the progress and pay the prize themselves.</summary>
    public bool IsJourney { get; } = Configuration["Scope"]!["Journey"] is not null;

    /// <summary>True if games determine the prize of a position themselves.</summary>
    public bool IsPaidByGames { get; } = Configuration["Scope"]!["Global"]?["Type"] is not null;
}

using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>
/// An event that comes again and again. Its number and times never change: games know by an event's id that they have had its prize.
/// What is to come at other times is another series.
/// </summary>
/// <param name="Series">Its number, from 1 on.</param>
/// <param name="TemplateName">What it is called.</param>
/// <param name="FirstOn">When it began for the first time, in Unix seconds.</param>
/// <param name="EverySeconds">How long after that it begins again.</param>
/// <param name="LastsSeconds">How long it lasts each time.</param>
/// <param name="MaxScore">Nobody earns more at once.</param>
/// <param name="Prizes">What it pays.</param>
/// <param name="Configuration">Everything else, as games read it.</param>
/// <param name="Rivals">How well the bots play that sit at its boards; null for boards without any.</param>
/// <param name="Sum">The series of the same times in which the same matches add up: nobody's best is more than all of them. 0 where there is none.</param>
/// <param name="BestsOf">The series whose bests add up here, whatever games say of this one themselves. 0 where none do.</param>
/// <param name="IsForBest">Only the best of each player counts; else all adds up.</param>
/// <param name="PaysLate">
/// Games ask for the prize by "ClaimRewards", so the services know who still lacks it, and tell whoever was away for months. Of other events
/// games say at their start which are not settled.
/// </param>
internal sealed record EventSeries(
    int Series, string TemplateName, long FirstOn, long EverySeconds, long LastsSeconds, int MaxScore, EventPrize[] Prizes,
    [property: JsonConverter(typeof(ForGames<GameFiles.Event, JsonObject>))] JsonObject Configuration,
    EventRivals? Rivals = null, int Sum = 0, int BestsOf = 0, bool IsForBest = false, bool PaysLate = false)
{
    public long EverySeconds { get; } = ServiceData.AboveZero(EverySeconds);

    /// <summary>The name under which games keep the points.</summary>
    public string ScoreName { get; } = (string)Configuration["Scoring"]!["PrimaryScoreName"]!;

    /// <summary>What a good match brings.</summary>
    public int GoodScore => Math.Min(MaxScore, 5000);

    /// <summary>Teams play it against each other.</summary>
    public bool IsForTeams { get; } = Configuration.ContainsKey("TeamConfig");

    /// <summary>Players play it against each other, at boards with a seat for each.</summary>
    public bool HasBoards { get; } = Configuration["Scope"]!["Global"] is not null;

    /// <summary>Each player plays alone for the prizes, which are steps on the way.</summary>
    public bool IsSolo => !IsForTeams && !HasBoards;

    /// <summary>Nobody enters it: games keep how far a player has come, and pay the prize.</summary>
    public bool IsJourney { get; } = Configuration["Scope"]!["Journey"] is not null;

    /// <summary>Games know themselves what a place brings.</summary>
    public bool IsPaidByGames { get; } = Configuration["Scope"]!["Global"]?["Type"] is not null;
}

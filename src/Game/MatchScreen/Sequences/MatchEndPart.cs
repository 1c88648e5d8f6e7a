using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// What a feature shows on the panel of a match's end. It stands in the feature's own folder, <see cref="MatchSteps.AtEnd"/> has its place in
/// the order, and it is made anew for each end. All that it tells of the match comes from the record that waits for the player
/// (<see cref="MatchEndSummary.Brought"/>): so it is the same whenever the end is seen.
/// </summary>
internal abstract class MatchEndPart
{
    public required MatchEndSequence End { get; init; }

    /// <summary>There is something to show. It is asked when all before it has been seen.</summary>
    public abstract bool IsDue { get; }

    protected MatchEndSummary Summary => End.Summary;

    protected EngineApp App => End.App;

    /// <summary>The panel comes up: this is the moment for what stands on it from the beginning, and for what takes a while to come.</summary>
    public virtual void Prepare()
    {
    }

    /// <summary>
    /// It stands on the panel, beside what goes on there. All others cover the panel: they come once everything on it has come to rest, the
    /// player's level first of all.
    /// </summary>
    public virtual bool IsOnPanel => false;

    /// <summary>Rewards of its own, which the purses don't count until they fly or the panel is gone.</summary>
    public virtual IEnumerable<Grant> Prizes => [];

    /// <summary>Shows it. What follows waits until this is over.</summary>
    public abstract IEnumerator Show();

    /// <summary>The player takes the rewards, if there are any, and they begin to fly. What moves beside them goes to <see cref="MatchEndSequence.Beside(Task)"/>.</summary>
    public virtual void HandOver()
    {
    }

    /// <summary>The player goes on, whichever way: the last moment for a question.</summary>
    public virtual Task BeforeLeaving() => Task.CompletedTask;

    /// <summary>The panel is gone. What was placed on it goes by itself.</summary>
    public virtual void PutAway()
    {
    }
}

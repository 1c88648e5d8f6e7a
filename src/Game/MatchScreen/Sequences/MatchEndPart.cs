using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A part of the end panel that belongs to a feature. The class is in the feature's folder, and <see cref="MatchSteps.AtEnd"/> defines its position
/// in the order. A new instance is created for each match end. Everything that it shows about the match must come from
/// <see cref="MatchEndSummary.Brought"/>, so that it is the same whenever the player sees the end.
/// </summary>
internal abstract class MatchEndPart
{
    public required MatchEndSequence End { get; init; }

    /// <summary>True if there is something to show. Checked when it is this part's turn, after all previous parts have been shown.</summary>
    public abstract bool IsDue { get; }

    protected MatchEndSummary Summary => End.Summary;

    protected EngineApp App => End.App;

    /// <summary>Called when the panel appears. Override it to show something on the panel from the beginning, or to start loading.</summary>
    public virtual void Prepare()
    {
    }

    /// <summary>
    /// True if the part is displayed on the panel itself, alongside its animations. Other parts cover the panel, so they wait until all animations on
    /// it are over, including that of the player's level.
    /// </summary>
    public virtual bool IsOnPanel => false;

    /// <summary>The part's own rewards. The purses don't include them until they fly there or the panel is closed.</summary>
    public virtual IEnumerable<Grant> Prizes => [];

    /// <summary>Shows the part. The next one begins when this is finished.</summary>
    public abstract IEnumerator Show();

    /// <summary>
    /// Called when the player collects the rewards, or immediately if there are none. Pass animations that run alongside to
    /// <see cref="MatchEndSequence.Beside(Task)"/>.
    /// </summary>
    public virtual void HandOver()
    {
    }

    /// <summary>Called when the player leaves the panel by any button. This is the last chance to ask the player something.</summary>
    public virtual Task BeforeLeaving() => Task.CompletedTask;

    /// <summary>Called when the panel is closed. Objects that were placed on it are removed automatically.</summary>
    public virtual void PutAway()
    {
    }
}

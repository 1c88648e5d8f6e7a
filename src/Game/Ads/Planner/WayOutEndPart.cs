using System.Collections;

namespace Studio.Game;

/// <summary>When all of the match has been seen: now and then an advert, with the offer of a time without them.</summary>
internal sealed class WayOutEndPart : MatchEndPart
{
    public override bool IsDue => false;

    public override IEnumerator Show()
    {
        yield break;
    }

    public override Task BeforeLeaving() =>
        Summary.isViewingResolvedMatch ? Task.CompletedTask : InterstitialPlanner.TryDisplay(InterstitialPlanner.GetMatchEndPrompt());
}

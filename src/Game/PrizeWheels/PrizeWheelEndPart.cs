using System.Collections;

namespace Studio.Game;

/// <summary>The prize wheel is offered at a quiet end only: without a new level, and when nothing else came up by itself for a while.</summary>
internal sealed class PrizeWheelEndPart : MatchEndPart
{
    public override bool IsDue =>
        Summary.outcome == MatchEndSummary.Outcome.Won && End.Match.IsClassicMatch && !End.HasShown<LevelUpEndPart>()
        && !InterstitialPlanner.IsCoolingDown && GameFinishedPrizeWheelDialog.ShouldShow;

    public override IEnumerator Show()
    {
        InterstitialPlanner.MarkPrompted();
        RecordForcedInterstitialViewedCommand.Create("", KnownETs.FeaturePrizeWheel).Enqueue().WrapErrors();
        yield return GameFinishedPrizeWheelDialog.DisplayGameFinished();
    }
}

using System.Collections;

namespace Studio.Game;

/// <summary>Offers the prize wheel after quiet matches only: without a new level, and if nothing else has been shown unasked for a while.</summary>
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

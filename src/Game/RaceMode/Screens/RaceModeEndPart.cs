using System.Collections;

namespace Studio.Game;

/// <summary>The race, beside all else. The match that wins it leads to its prize.</summary>
internal sealed class RaceModeEndPart : MatchEndPart
{
    public override bool IsDue => !Summary.isViewingResolvedMatch && ServiceLocator.RaceMode.ShowMatchEndProgress(End.Match);

    public override IEnumerator Show()
    {
        var race = End.Place<RaceModeMatchWidget>("UI/RaceMode/MatchWidget");
        race.Setup();
        var animation = race.Animate();
        if (RaceModeManager.GetState().GetRoundState() == RaceModeState.RoundState.OverWon)
        {
            yield return animation;
            yield return App.Waits.Seconds(0.6);
            yield return RaceModeDialog.Display(starting: false);
        }
    }
}

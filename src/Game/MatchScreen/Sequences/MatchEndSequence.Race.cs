using System.Collections;

namespace Studio.Game;

// The race, beside all else. The match that wins it leads to its prize.
public sealed partial class MatchEndSequence
{
    public RaceModeMatchWidget Race = null!;

    internal bool HasRace => !Summary.isViewingResolvedMatch && ServiceLocator.RaceMode.ShowMatchEndProgress(Match);

    internal IEnumerator ShowRace()
    {
        Race.SceneObject.SetActive(true);
        Race.Setup();
        var animation = Race.Animate();
        if (RaceModeManager.GetState().GetRoundState() == RaceModeState.RoundState.OverWon)
        {
            yield return animation;
            yield return App.Waits.Seconds(0.6);
            yield return RaceModeDialog.Display(starting: false);
        }
    }
}

using System.Collections;

namespace Studio.Game;

/// <summary>The race, beside all else. The match that wins it leads to its prize.</summary>
internal sealed class RaceModeEndPart : MatchEndPart
{
    public override bool IsDue => Summary.Brought.Race is not null;

    public override IEnumerator Show()
    {
        var race = Summary.Brought.Race!;
        var widget = End.Place<RaceModeMatchWidget>("UI/RaceMode/MatchWidget");
        widget.Setup(race);
        var animation = widget.Animate(race);
        if (race.Score >= race.Goal && RaceModeManager.HasPrize)
        {
            yield return animation;
            yield return App.Waits.Seconds(0.6);
            yield return RaceModeDialog.Display(starting: false);
        }
    }
}

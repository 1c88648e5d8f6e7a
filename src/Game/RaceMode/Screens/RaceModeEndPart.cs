using System.Collections;

namespace Studio.Game;

/// <summary>The race, beside all else. The match that wins it leads to its prize.</summary>
internal sealed class RaceModeEndPart : MatchEndPart
{
    public override bool IsDue => Race is { } race && race.Score >= race.Goal && RaceModeManager.HasPrize;

    private RaceStand? Race => Summary.Brought.Race;

    public override void HandOver()
    {
        if (Race is { } race)
        {
            var widget = End.Place<RaceModeMatchWidget>("UI/RaceMode/MatchWidget");
            widget.Setup(race);
            End.Beside(widget.Animate(race));
        }
    }

    public override IEnumerator Show()
    {
        yield return RaceModeDialog.Display(starting: false);
    }
}

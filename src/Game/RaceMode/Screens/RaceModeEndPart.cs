using System.Collections;

namespace Studio.Game;

/// <summary>Shows the race at the end of a match, while other parts are shown. If the match has won the race, the prize follows.</summary>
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

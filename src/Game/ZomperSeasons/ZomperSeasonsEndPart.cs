using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The season takes the place of the level, which had its turn with the rewards, and stays there beside the ways on.</summary>
internal sealed class ZomperSeasonsEndPart : MatchEndPart
{
    /// <summary>Keeps the prize out of the gem counter until the season's end has been told.</summary>
    private RewardFlight? _prize;

    private ZomperSeasonsPanel? _panel;

    public override bool IsDue => Division is not null;

    private static ZomperSeasonsManager Seasons => ServiceLocator.ZomperSeasons;

    private ZomperSeasonsDivision? Division => Summary.zomperSeasons is { } season ? Seasons.GetDivisionConfig(season.Division) : null;

    public override void Prepare() =>
        _prize = new(Summary.zomperSeasons is { IsSeasonOver: true } ? Seasons.GetPrize(Seasons.GetState().PendingSeasonOutcome) : []);

    public override IEnumerator Show()
    {
        yield return End.PutRewardsAway();
        var counting = End.StartRoutine(CountSeason());

        // Who comes to see the end later has heard at home how the season went.
        if (Summary.zomperSeasons is { IsSeasonOver: true } season && ZomperGameManager.HasSeasonNews)
        {
            yield return counting;
            yield return App.Waits.Milliseconds(300);
            var state = Seasons.GetState();
            if (season.ShowCelebration)
            {
                yield return ZomperSeasonsCelebrationDialog.Display(state.PendingSeasonOutcome, season.Division);
            }

            yield return ZomperSeasonsSeasonCompletedDialog.Display(state.PendingSeasonOutcome, state.CurrentDivision);

            // What the next match is about.
            _panel?.ShowCurrentSeason();
        }

        PutAway();
    }

    /// <summary>The level first counts what flies to it. Nobody has to wait for that, unless the season is over.</summary>
    private IEnumerator CountSeason()
    {
        var (season, division) = (Summary.zomperSeasons!, Division!);
        yield return End.WaitForLevel();
        var place = End.Place<CanvasGroup>("UI/ZomperSeasons/MatchEnd");
        _panel = place.SceneObject.GetComponentInChildren<ZomperSeasonsPanel>()!;
        _panel.ShowBefore(season, division);
        End.StandInForLevel(place.SceneObject);
        yield return MatchEndSequence.Appear(place);
        yield return _panel.Count(season, division, Summary.outcome == MatchEndSummary.Outcome.Won);
    }

    public override void PutAway() => _prize?.End();
}

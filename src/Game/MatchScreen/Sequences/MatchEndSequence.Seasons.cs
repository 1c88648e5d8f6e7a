using System.Collections;
using Studio.Engine;

namespace Studio.Game;

// The season takes the place of the level, which had its turn with the rewards, and stays there beside the ways on.
public sealed partial class MatchEndSequence
{
    public CanvasGroup SeasonContainer = null!;
    public ZomperSeasonsPanel Season = null!;

    /// <summary>Keeps the prize out of the gem counter until the season's end has been told.</summary>
    private RewardFlight? _seasonPrize;

    internal bool HasSeason => SeasonDivision is not null;

    private ZomperSeasonsDivision? SeasonDivision =>
        Summary.zomperSeasons is { } season ? ServiceLocator.ZomperSeasons.GetDivisionConfig(season.Division) : null;

    private void PrepareSeason() =>
        _seasonPrize = new(Summary.zomperSeasons is { IsSeasonOver: true } ? ServiceLocator.ZomperSeasons.GetPrize(ServiceLocator.ZomperSeasons.GetState().PendingSeasonOutcome) : []);

    internal IEnumerator ShowSeason()
    {
        var season = Summary.zomperSeasons!;
        yield return this.StartRoutine(PutRewardsAway());
        Season.ShowBefore(season, SeasonDivision!);
        Level.SceneObject.SetActive(false);
        yield return Appear(SeasonContainer);
        var counted = Season.Count(season, SeasonDivision!, Summary.outcome == MatchEndSummary.Outcome.Won);
        counted.WrapErrors();

        // Who comes to see the end later has heard at home how the season went.
        if (season.IsSeasonOver && ZomperGameManager.HasSeasonNews)
        {
            yield return counted;
            yield return App.Waits.Milliseconds(300);
            var state = ServiceLocator.ZomperSeasons.GetState();
            if (season.ShowCelebration)
            {
                yield return ZomperSeasonsCelebrationDialog.Display(state.PendingSeasonOutcome, season.Division);
            }

            yield return ZomperSeasonsSeasonCompletedDialog.Display(state.PendingSeasonOutcome, state.CurrentDivision);

            // What the next match is about.
            Season.ShowCurrentSeason();
        }
    }

    /// <summary>The level is back when there is something for it.</summary>
    private void PutSeasonAway()
    {
        _seasonPrize?.End();
        SetVisibility(SeasonContainer, false);
        Level.SceneObject.SetActive(true);
    }
}

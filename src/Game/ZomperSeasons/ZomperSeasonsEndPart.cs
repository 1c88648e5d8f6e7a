using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows the season at the end of a match. After the rewards, it replaces the player's level, and stays visible beside the buttons.
/// </summary>
internal sealed class ZomperSeasonsEndPart : MatchEndPart
{
    public override bool IsDue => Division is not null;

    public override bool IsOnPanel => true;

    public override IEnumerable<Grant> Prizes =>
        TellsOfSeason ? Seasons.GetPrize(Seasons.GetState().PendingSeasonOutcome) : [];

    /// <summary>True if the match has ended the season, and the home screen hasn't shown the result yet.</summary>
    private bool TellsOfSeason => Summary.zomperSeasons is { IsSeasonOver: true } && ZomperGameManager.HasSeasonNews;

    private static ZomperSeasonsManager Seasons => ServiceLocator.ZomperSeasons;

    private ZomperSeasonsDivision? Division => Summary.zomperSeasons is { } season ? Seasons.GetDivisionConfig(season.Division) : null;

    public override IEnumerator Show()
    {
        yield return End.PutRewardsAway();
        var (season, division) = (Summary.zomperSeasons!, Division!);
        var place = End.Place<CanvasGroup>("UI/ZomperSeasons/MatchEnd");
        var panel = place.SceneObject.GetComponentInChildren<ZomperSeasonsPanel>()!;
        panel.ShowBefore(season, division);
        End.Beside(Count());

        if (TellsOfSeason)
        {
            yield return End.ComeToRest();
            yield return App.Waits.Milliseconds(300);
            var state = Seasons.GetState();
            if (season.ShowCelebration)
            {
                yield return ZomperSeasonsCelebrationDialog.Display(state.PendingSeasonOutcome, season.Division);
            }

            yield return ZomperSeasonsSeasonCompletedDialog.Display(state.PendingSeasonOutcome, state.CurrentDivision);

            // Shows the new season, which the next match counts for.
            panel.ShowCurrentSeason();
        }

        IEnumerator Count()
        {
            yield return End.StandInForLevel(place);
            yield return panel.Count(season, division, Summary.outcome == MatchEndSummary.Outcome.Won);
        }
    }
}

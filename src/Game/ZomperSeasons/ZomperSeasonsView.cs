/*
 * Fills the seasons screen from the player's saved season state each time the screen is about to
 * show. Render reads the state once and derives the division and the number of matches played from
 * it, and the badge, ladder, match slots and counters all use these values. The progress panel
 * reads the state itself and reports whether it could show the division. The two click handlers
 * open the rules and start a new match.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The screen of the current season, with its matches, the player's progress and the possible results.</summary>
public sealed class ZomperSeasonsView : ScreenView
{
    public StateSwitch DivisionBadge = null!;
    public TextLabel DivisionLabel = null!;

    /// <summary>All divisions, from the lowest to the highest.</summary>
    public List<DivisionLadderStep> Ladder = [];
    public TextLabel MatchesPlayedText = null!;
    public List<ZomperSeasonsMatchSlot> MatchSlots = [];
    public ZomperSeasonsPanel Season = null!;

    /// <summary>The player's division in the previous season. Hidden during the first one.</summary>
    public SceneObject PreviousPlace = null!;
    public StateSwitch PreviousDivisionBadge = null!;
    public TextLabel PromotionsCountText = null!;
    public TextLabel RelegationsCountText = null!;
    public TextLabel ChampionshipsCountText = null!;
    public SceneObject PlayButton = null!;

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        Render();
    }

    public void Render()
    {
        var state = ServiceLocator.ZomperSeasons.GetState();
        int division = ZomperSeasonsManager.GetDivision(state);
        int played = ZomperSeasonsManager.GetMatchesPlayed(state);
        DivisionBadge.State = DivisionBadges.StateOf(division);
        DivisionLabel.Text = Loc.alize("zomper_seasons_division", "division", StringUtils.FormatNumber(division));
        for (int i = 0; i < Ladder.Count; i++)
        {
            // Division numbers fall as the rank rises, so the first step gets LastDivision, the
            // second one less, and so on.
            Ladder[i].Setup(ZomperSeasonsManager.LastDivision - i, division);
        }

        MatchesPlayedText.Text = Loc.alize("zomper_seasons_played", "played", StringUtils.FormatNumber(played));
        for (int i = 0; i < MatchSlots.Count; i++)
        {
            // This check must come first, because results are only read for matches already
            // played. With two played, slots 0 and 1 show results and the others are empty.
            if (i >= played)
            {
                MatchSlots[i].SetEmpty();
            }
            else if (state.CurrentSeasonResults[i])
            {
                MatchSlots[i].SetWin();
            }
            else
            {
                MatchSlots[i].SetLoss();
            }
        }

        // The call fills the panel, and its result hides the panel if the division has no
        // configuration.
        Season.SceneObject.SetActive(Season.ShowCurrentSeason());
        // A previous division of 0 means that there was none.
        PreviousPlace.SetActive(state.PreviousDivision > 0);
        PreviousDivisionBadge.State = DivisionBadges.StateOf(state.PreviousDivision);
        PromotionsCountText.Text = StringUtils.FormatNumber(state.TimesPromoted);
        RelegationsCountText.Text = StringUtils.FormatNumber(state.TimesRelegated);
        ChampionshipsCountText.Text = StringUtils.FormatNumber(state.TimesChampion);
        PlayButton.SetActive(true);
    }

    private Task OnHelpClicked() => ZomperSeasonsTutorialDialog.Display();

    private Task OnPlayClicked() => ServiceLocator.Zomper.BeginPlayNewMatch("zomper_seasons");
}

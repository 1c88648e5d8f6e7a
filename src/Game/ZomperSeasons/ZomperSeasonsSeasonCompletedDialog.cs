using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the division of the next season, and what is required there.</summary>
public sealed class ZomperSeasonsSeasonCompletedDialog : BaseDialog<ZomperSeasonsDialogParams>
{
    public TextLabel OutcomeText = null!;
    public StateSwitch DivisionBadge = null!;
    public SceneObject PromotedArrow = null!;
    public SceneObject RelegatedArrow = null!;
    public TextLabel OutlookLabel = null!;
    public SceneObject PrizePlace = null!;
    public RewardLineItem Prize = null!;

    /// <summary>Completes when the dialog has been closed. The result is true if this has been saved, so that the dialog isn't shown again.</summary>
    /// <param name="outcome">The result of the last season.</param>
    /// <param name="division">The division of the next season.</param>
    public static async Task<bool> Display(ZomperSeasonsOutcome outcome, int division)
    {
        await new ZomperSeasonsDialogParams(nameof(ZomperSeasonsSeasonCompletedDialog))
        {
            Outcome = outcome,
            Division = division,
            Flight = new(ServiceLocator.ZomperSeasons.GetPrize(outcome)),
        }.Open();
        return (await ClearZomperSeasonsOutcomeCommand.Create().Enqueue()).Successful;
    }

    /// <summary>Ignores the back key. The player must press the button.</summary>
    public override void OnEscapePressed() { }

    protected override void Show()
    {
        bool isDown = Parameters.Outcome == ZomperSeasonsOutcome.Relegated;
        bool hasWon = Parameters.Outcome is ZomperSeasonsOutcome.Champion or ZomperSeasonsOutcome.Promoted;

        // Champions of the first division can't be promoted.
        bool isUp = hasWon && Parameters.Division != ServiceLocator.ZomperSeasons.GetState().PreviousDivision;
        OutcomeText.Text = Loc.alize(
            isUp ? "zomper_seasons_went_up" : isDown ? "zomper_seasons_went_down" : hasWon ? "zomper_seasons_remained_champion" : "zomper_seasons_remained");
        PromotedArrow.SetActive(isUp);
        RelegatedArrow.SetActive(isDown);
        DivisionBadge.SetState(DivisionBadges.StateOf(Parameters.Division));
        var prize = ServiceLocator.ZomperSeasons.GetPrize(Parameters.Outcome);
        PrizePlace.SetActive(prize.Count > 0);
        Prize.Render(prize.FirstOrDefault());
        OutlookLabel.Text = ServiceLocator.ZomperSeasons.GetDivisionConfig(Parameters.Division) is { } config ? ZomperSeasonsOutlook.Get(config, 0, 0) : "";
    }

    private async Task OnContinueClicked()
    {
        await WhileOpen(Parameters.Flight.SendAll([Prize]));
        Close();
    }
}

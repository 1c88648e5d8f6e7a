namespace Studio.Game;

/// <summary>Asks the player a question, and stores in a flag whether they declined.</summary>
public sealed partial class UXScriptActionShowConfirmPopup : IUXScriptAction
{
    private const string SkipTag = "skip_ftue_popup";

    public bool OpensDialog => true;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig) => ConfirmDialog.Display(
        ConfirmDisposition.Positive,
        Loc.alize(LocalizationSheet.Ftue, TitleLoc),
        Loc.alize(LocalizationSheet.Ftue, BodyLoc),
        isConfirmed => OnAnswer(isConfirmed, actionConfig.StatsTag),
        Loc.alize(LocalizationSheet.Ftue, ButtonLoc),
        Loc.alize(LocalizationSheet.Ftue, CancelButtonLoc),
        systemLayer: true);

    private void OnAnswer(bool isConfirmed, string statsTag)
    {
        // The question is whether to stay in the tutorial, so confirming it cancels the skip.
        if (statsTag == SkipTag)
        {
            Stats.Count(isConfirmed ? StatsAction.ftue_skip_popup_cancel : StatsAction.ftue_skip_popup_confirm);
        }

        if (FlagName.Length > 0)
        {
            SetFlagCommand.Create(FlagName, isConfirmed ? 0 : 1).Enqueue().WrapErrors();
        }
    }
}

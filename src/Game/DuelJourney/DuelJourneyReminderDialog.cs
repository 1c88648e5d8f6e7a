using Studio.Engine;

namespace Studio.Game;

/// <summary>Reminds the player of the current boss, and leads to the journey.</summary>
public sealed class DuelJourneyReminderDialog : BaseDialog<DuelJourneyReminderDialogParams>
{
    public Picture Figure = null!;
    public TextLabel BodyLabel = null!;
    public Chip Timer = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task Display(EventInstance journey) => new DuelJourneyReminderDialogParams { Journey = journey }.Open();

    protected override void Show()
    {
        var boss = DuelJourneyManager.GetBoss(Parameters.Journey);
        Figure.Sprite = UIUtils.FindPicture(boss.ViewIcon);
        BodyLabel.Text = Loc.alize("duel_journey_inprogress", "name", Loc.Named(boss.Name));
        Countdown.Begin(Timer.Label, Parameters.Journey.EndsOn, Close);
    }

    private void OnGoClicked()
    {
        Close();
        ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.DuelJourneyScreenViewId);
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Celebrates a boss that the player has defeated for the first time.</summary>
public sealed class DuelJourneyBossDefeatedDialog : BaseDialog<DuelJourneyBossDefeatedDialogParams>
{
    public Picture Figure = null!;
    public TextLabel BodyLabel = null!;

    /// <returns>True if the player wants to see the collection.</returns>
    public static Task<bool> Display(DuelJourneyLocalComponent.Types.Character boss) => new DuelJourneyBossDefeatedDialogParams { Boss = boss }.Open();

    protected override void Show()
    {
        Figure.Sprite = UIUtils.FindPicture(Parameters.Boss.ViewIcon);
        BodyLabel.Text = Loc.alize("dueljourneybossdefeateddialog_text", "boss", Loc.Named(Parameters.Boss.Name));
    }

    private void OnCollectionClicked()
    {
        Parameters.Result = true;
        Close();
    }
}

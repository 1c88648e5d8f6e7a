using Studio.Engine;

namespace Studio.Game;

/// <summary>Introduces a new boss, once, when the player first opens the journey. The first boss ever also explains how the journey works.</summary>
public sealed class DuelJourneyFtueDialog : BaseDialog<DuelJourneyFtueDialogParams>
{
    public Picture Land = null!;
    public Picture Figure = null!;
    public TextLabel NameLabel = null!;
    public TextLabel MessageLabel = null!;
    public SceneObject Steps = null!;

    /// <returns>True if the player accepts the challenge.</returns>
    public static Task<bool> Display(DuelJourneyLocalComponent.Types.Character boss, bool isFirst) => new DuelJourneyFtueDialogParams { Boss = boss, IsFirst = isFirst }.Open();

    protected override void Show()
    {
        var boss = Parameters.Boss;
        Land.Sprite = UIUtils.FindPicture(boss.Bkg);
        Figure.Sprite = UIUtils.FindPicture(boss.ViewIcon);
        NameLabel.Text = Loc.Named(boss.Name);
        MessageLabel.Text = Loc.alize(boss.InProgressText);
        Steps.SetActive(Parameters.IsFirst);
    }

    private void OnFightClicked()
    {
        Parameters.Result = true;
        Close();
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>A new boss introduces himself, once, when the player first comes to his land. Whoever has never met one also reads how it works.</summary>
public sealed class DuelJourneyFtueDialog : BaseDialog<DuelJourneyFtueDialogParams>
{
    public Picture Land = null!;
    public Picture Figure = null!;
    public TextLabel NameLabel = null!;
    public TextLabel MessageLabel = null!;
    public SceneObject Steps = null!;

    /// <returns>True when the player takes the challenge.</returns>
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

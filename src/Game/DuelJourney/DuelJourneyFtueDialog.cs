using Studio.Engine;

namespace Studio.Game;

/// <summary>A new boss introduces himself, once, when the player first comes to his land.</summary>
public sealed class DuelJourneyFtueDialog : BaseDialog<DuelJourneyFtueDialogParams>
{
    public Picture Land = null!;
    public Picture Figure = null!;
    public TextLabel NameLabel = null!;
    public TextLabel MessageLabel = null!;

    public static Task Display(DuelJourneyLocalComponent.Types.Character boss) => new DuelJourneyFtueDialogParams { Boss = boss }.Open();

    protected override void Show()
    {
        var boss = Parameters.Boss;
        Land.Sprite = UIUtils.FindPicture(boss.Bkg);
        Figure.Sprite = UIUtils.FindPicture(boss.ViewIcon);
        NameLabel.Text = Loc.Named(boss.Name);
        MessageLabel.Text = Loc.alize(boss.InProgressText);
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Congratulates a new player and grants a few gems. They fly to the element that the tutorial has marked, or into the purse.</summary>
public sealed class FtueRewardDialog : BaseDialog<FtueRewardDialogParams>
{
    private const int Gems = 5;
    private const string Marker = "ftue_gem_marker";
    private static readonly string[] _texts = ["ftue_cheer_1", "ftue_cheer_2", "ftue_cheer_3"];

    public TextLabel Label = null!;
    public RectTransform GemIcon = null!;

    /// <summary>Grants the gems, and completes when the dialog closes.</summary>
    public static async Task Display(int turn)
    {
        var gems = Grant.OfResource(KnownETs.Gems, Gems);
        await GrantResourceCommand.Create(KnownETs.Gems, Gems, "ftue_rewards", null).Enqueue();
        await new FtueRewardDialogParams { Turn = turn, Flight = new([gems]) }.Open();
    }

    protected override void Show()
    {
        Label.Text = Loc.alize(_texts[Parameters.Turn % _texts.Length]);
        Stats.Count(StatsAction.ftue_view_cheering_step, (StatsProp.step, Parameters.Turn + 1));
    }

    protected override void BeforeClose()
    {
        if (ServiceLocator.UI.GetHighlightableElements(Marker, errorOnMissing: false).FirstOrDefault() is { } marker)
        {
            FlyTo(marker).WrapErrors();
        }
        else
        {
            Parameters.Flight.SendAll(GemIcon).WrapErrors();
        }
    }

    private async Task FlyTo(UXHighlightableElement marker)
    {
        await Doober.Spawn(GemIcon, marker.Transform, autoPlay: true, KnownETs.Gems);
        marker.Live()?.Transform.PunchScale(0.2f, 0.35f, vibrato: 1);
    }
}

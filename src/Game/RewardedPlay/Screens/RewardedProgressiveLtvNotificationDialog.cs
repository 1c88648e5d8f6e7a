/*
 * Plays one queued progress event as a timed sequence: the panel moves and fades in, the bar fills
 * from the old to the new value, and the panel returns and closes. With the default timings this
 * takes 0.3 + 1.4 + 0.3 = 2 seconds.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Briefly shows the progress of the bar, and then closes by itself.</summary>
public sealed class RewardedProgressiveLtvNotificationDialog : BaseDialog<RewardedProgressiveLtvNotificationDialogParams>
{
    /// <summary>The distance by which the panel moves up when it appears.</summary>
    public float PositionOffset = 90;
    public float AnimationSeconds = 0.3f;
    public float StaySeconds = 1.4f;

    public CanvasGroup Notification = null!;
    public Panel ProgressFill = null!;
    public TextLabel RewardText = null!;

    public static Task Display(RewardedProgressiveLtvIncrementedModelEvent data) => new RewardedProgressiveLtvNotificationDialogParams { Data = data }.Open();

    protected override void Show() => Play().WrapErrors();

    private async Task Play()
    {
        RewardText.Text = StringUtils.FormatDollars(Parameters.Data.RewardUsdPennies);
        ProgressFill.Fill = Parameters.Data.ProgressFillBefore;
        Notification.Alpha = 0;
        // The resting height is read before moving, so that the panel can return to it.
        float start = Notification.Transform.AnchoredPosition.Y;
        await Move(start + PositionOffset, 1);
        // Filling takes half the stay, 0.7 of 1.4 seconds by default, which leaves the rest to
        // read the result.
        ProgressFill.FillTo(Parameters.Data.ProgressFillNow, StaySeconds / 2).Ease(Ease.InSine);
        await Wait(StaySeconds);
        await Move(start, 0);
        Close();
    }

    private Task Move(float height, float alpha)
    {
        Notification.FadeTo(alpha, AnimationSeconds).Ease(Ease.OutCubic);
        Notification.Transform.MoveYTo(height, AnimationSeconds).Ease(Ease.OutCubic);
        // Both animations run at once; waiting for their shared duration stands for their end.
        return Wait(AnimationSeconds);
    }
}

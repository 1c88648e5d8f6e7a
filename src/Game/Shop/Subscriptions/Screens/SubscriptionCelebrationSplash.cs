/*
 * Fades a layer in, holds it, fades it out and closes the dialog, as one sequence that Show starts
 * without awaiting.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Briefly celebrates a new subscriber, and then closes by itself.</summary>
public sealed class SubscriptionCelebrationSplash : BaseDialog<SubscriptionCelebrationParams>
{
    private const float FadeSeconds = 0.25f;

    public CanvasGroup CanvasUnderlay = null!;
    public int HoldDelayMS = 1600;

    /// <summary>Completes when the celebration is over.</summary>
    public static Task<bool> Display() => new SubscriptionCelebrationParams().Open();

    protected override void Show() => PlayAndHide().WrapErrors();

    private async Task PlayAndHide()
    {
        CanvasUnderlay.Alpha = 0;
        CanvasUnderlay.FadeTo(1, FadeSeconds);
        ServiceLocator.Sound.PlayClip("LevelComplete");
        // The fade-in isn't awaited, so it counts towards this wait: of 1.6 s, 0.25 s is fading.
        await Wait(HoldDelayMS / 1000.0);
        CanvasUnderlay.FadeTo(0, FadeSeconds);
        // Outlasts the 0.25 s fade-out, so that closing doesn't cut it off.
        await Wait(0.3);
        Close();
    }
}

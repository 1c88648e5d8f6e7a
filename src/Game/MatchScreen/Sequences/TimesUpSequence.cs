/*
 * Shows a banner for a fixed time while the timer's loop gives way to a final sound. The task of
 * ShowAsync spans the whole presentation, so callers await that.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Announces that the turn's time is up.</summary>
public sealed class TimesUpSequence : SequenceBehaviour
{
    private const float FadeSeconds = 0.35f;

    public CanvasGroup Container = null!;

    /// <summary>Completes when the banner has disappeared.</summary>
    public override async Task ShowAsync()
    {
        Fade(Container, fadeIn: true, FadeSeconds, setActive: true);
        ServiceLocator.Sound.StopSound("TimerLoop");
        ServiceLocator.Sound.PlayClip("TimeUp");
        // The fade-in isn't awaited, so its 0.35 seconds are part of these two seconds.
        await App.Waits.Milliseconds(2000);
        if (Container.Exists())
        {
            await FadeAsync(Container, fadeIn: false, FadeSeconds, setActive: true);
        }
    }

    public override void ResetUI() => Container.SceneObject.SetActive(false);
}

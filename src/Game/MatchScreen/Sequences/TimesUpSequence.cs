using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells that the turn's time is up.</summary>
public sealed class TimesUpSequence : SequenceBehaviour
{
    private const float FadeSeconds = 0.35f;

    public CanvasGroup Container = null!;

    /// <summary>Ends when the banner has gone.</summary>
    public override async Task ShowAsync()
    {
        Fade(Container, fadeIn: true, FadeSeconds, setActive: true);
        ServiceLocator.Sound.StopSound("TimerLoop");
        ServiceLocator.Sound.PlayClip("TimeUp");
        await App.Waits.Milliseconds(2000);
        if (Container.Exists())
        {
            await FadeAsync(Container, fadeIn: false, FadeSeconds, setActive: true);
        }
    }

    public override void ResetUI() => Container.SceneObject.SetActive(false);
}

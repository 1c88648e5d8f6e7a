using Studio.Engine;

namespace Studio.Game;

/// <summary>Switches that the eye can follow: what is switched on fades in, and what is switched off fades out.</summary>
public static class FadingExtensions
{
    private const float FadeSeconds = 0.2f;

    /// <summary>
    /// Switches an object on or off with a short fade. It takes touches only while it is wanted, and one that is wanted again before it has
    /// gone comes back from where it is.
    /// </summary>
    /// <param name="delay">Seconds for which it stays as it is.</param>
    public static void FadeActive(this SceneObject self, bool isActive, float seconds = FadeSeconds, float delay = 0)
    {
        var group = self.GetOrAddComponent<CanvasGroup>();
        if (isActive == self.IsWanted())
        {
            return;
        }

        group.KillTweens();
        if (isActive && !self.ActiveSelf)
        {
            group.Alpha = 0;
            self.SetActive(true);
        }

        group.BlocksTouches = isActive;
        if (isActive)
        {
            group.FadeTo(1, seconds).Delay(delay);
        }
        else if (self.ActiveInHierarchy)
        {
            group.FadeTo(0, seconds).Delay(delay).OnComplete(End);
        }
        else
        {
            End();
        }

        void End()
        {
            self.SetActive(false);
            (group.Alpha, group.BlocksTouches) = (1, true);
        }
    }

    /// <summary>It is switched on, and not on its way out.</summary>
    public static bool IsWanted(this SceneObject self) => self.ActiveSelf && self.GetComponent<CanvasGroup>() is null or { BlocksTouches: true };
}

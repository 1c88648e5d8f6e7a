using Studio.Engine;

namespace Studio.Game;

/// <summary>Activates and deactivates objects with a fade.</summary>
public static class FadingExtensions
{
    private const float FadeSeconds = 0.2f;

    /// <summary>
    /// Activates or deactivates an object with a short fade. It doesn't receive touches while it fades out. If it is activated again during the
    /// fade-out, it fades back in from its current alpha.
    /// </summary>
    /// <param name="delay">Seconds before the fade starts.</param>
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

    /// <summary>Returns true if the object is active and not fading out.</summary>
    public static bool IsWanted(this SceneObject self) => self.ActiveSelf && self.GetComponent<CanvasGroup>() is null or { BlocksTouches: true };
}

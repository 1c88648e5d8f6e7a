using Studio.Engine;

namespace Studio.Game;

/// <summary>An object in a world.</summary>
public class TaskWorldObject : Component
{
    /// <summary>The part that fades in and out.</summary>
    public CanvasGroup Content = null!;

    /// <summary>Plays "show" and "hide". Without it, the object appears and disappears immediately.</summary>
    public ClipPlayer? Motion;

    /// <summary>Emitted when the object lands.</summary>
    public Particles? Dust;
    public Particles? Sparkles;

    public Task Show(float animDelay) => Change("show", 0, 1, animDelay);

    public Task Hide(float animDelay) => Change("hide", 1, 0, animDelay);

    private void OnLanded()
    {
        ServiceLocator.Sound.PlayClip("PieceLands");
        Dust?.Play();
        Sparkles?.Play();
    }

    private async Task Change(string clip, float from, float to, float delay)
    {
        // Skips the animation while another tab is open.
        if (Motion is { } motion && SceneObject.ActiveInHierarchy)
        {
            Content.Alpha = from;
            await GameApp.Current.Waits.Seconds(delay);
            if (IsDestroyed)
            {
                return;
            }

            Content.Alpha = 1;
            await motion.Play(clip).Ended;
        }

        if (!IsDestroyed)
        {
            Content.Alpha = to;
        }
    }
}

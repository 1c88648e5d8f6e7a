using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A full-screen cover that fades in before a scene is replaced, and fades out afterwards.</summary>
public sealed class SceneTransition : Component
{
    private Panel _cover = null!;
    private float _halfDuration;

    /// <summary>Fades the cover in during the first half of the duration. Completes when the screen is fully covered.</summary>
    public static async Task<SceneTransition> CrossFade(float duration, SKColor fadeColor)
    {
        var canvas = new SceneObject("TransitionCanvas");
        canvas.Transform.Stretch();
        canvas.AddComponent(new SortingOverride { Order = int.MaxValue });
        var transition = canvas.AddComponent<SceneTransition>();
        transition._halfDuration = duration / 2;
        transition._cover = (Panel)canvas.AddComponent(new Panel { Style = new SurfaceStyle { Face = [fadeColor] }, Alpha = 0 });
        await transition._cover.FadeTo(1, transition._halfDuration).Ended;
        return transition;
    }

    /// <summary>Fades the cover out and removes it.</summary>
    public async Task<bool> FadeIn()
    {
        await _cover.FadeTo(0, _halfDuration).Ended;
        Remove();
        return true;
    }

    public void Remove() => this.Live()?.SceneObject.Destroy();
}

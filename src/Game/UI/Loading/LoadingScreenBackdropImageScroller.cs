using Studio.Engine;

namespace Studio.Game;

/// <summary>Scrolls the pattern of a tiled picture.</summary>
public sealed class LoadingScreenBackdropImageScroller : Component
{
    /// <summary>Scrolling speed, in tiles per second.</summary>
    public float XSpeed;

    /// <inheritdoc cref="XSpeed"/>
    public float YSpeed;

    protected override void Update()
    {
        var picture = GetComponent<Picture>()!;
        var window = picture.Window;
        window.Offset(XSpeed * App.Clock.DeltaTime, YSpeed * App.Clock.DeltaTime);
        picture.Window = window;
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the pattern of a picture that repeats itself drift by.</summary>
public sealed class LoadingScreenBackdropImageScroller : Component
{
    /// <summary>How far the pattern moves, in its own lengths per second.</summary>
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

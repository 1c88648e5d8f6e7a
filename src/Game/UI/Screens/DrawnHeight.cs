using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Keeps everything on a screen where it was drawn to be: while an advert stands below, the screen gets smaller as a whole, and has the
/// full width all the same.
/// </summary>
public sealed class DrawnHeight : Component
{
    protected override void Awake() => Fit();

    protected override void LateUpdate() => Fit();

    private void Fit()
    {
        var room = SceneObject.Parent?.Transform.Size ?? EngineApp.ScreenSize;
        float scale = Math.Clamp(room.Y / EngineApp.ScreenSize.Y, 0.5f, 1);
        if (Transform.LocalScale.X != scale)
        {
            Transform.LocalScale = new Vector3(scale, scale, 1);
            Transform.SizeDelta = room / scale - room;
        }
    }
}

using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Enlarges full-width graphics if their parent is wider than they were drawn. This happens when <see cref="DrawnHeight"/> scales a screen down.
/// </summary>
public sealed class DrawnWidth : Component
{
    protected override void Awake() => Fit();

    protected override void LateUpdate() => Fit();

    private void Fit()
    {
        float scale = MathF.Max(1, (SceneObject.Parent?.Transform.Width ?? 0) / Transform.Width);
        if (Transform.LocalScale.X != scale)
        {
            Transform.LocalScale = new Vector3(scale, scale, 1);
        }
    }
}

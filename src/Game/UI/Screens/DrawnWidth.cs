using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Enlarges what was drawn as wide as the screen where the screen is wider, as above an advert.</summary>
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

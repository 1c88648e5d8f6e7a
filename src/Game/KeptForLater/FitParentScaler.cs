using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Scales its object to fit into its parent, or to fill it.</summary>
public sealed class FitParentScaler : Component
{
    /// <summary>Whether the object can be enlarged.</summary>
    public bool expand = true;

    /// <summary>Whether the object can be made smaller.</summary>
    public bool shrink = true;

    /// <summary>Whether to fill the whole parent, even if parts of the object extend beyond it.</summary>
    public bool fillParent;

    private (Vector2 Own, Vector2 Parent) _last;

    public void DoScale()
    {
        if (SceneObject.Parent is not { } parent || Transform.Width <= 0 || Transform.Height <= 0)
        {
            return;
        }

        var ratio = parent.Transform.Size / Transform.Size;
        float scale = fillParent ? MathF.Max(ratio.X, ratio.Y) : MathF.Min(ratio.X, ratio.Y);
        if ((scale > 1 && !expand) || (scale < 1 && !shrink))
        {
            scale = 1;
        }

        Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    protected override void LateUpdate()
    {
        var sizes = (Transform.Size, SceneObject.Parent?.Transform.Size ?? Vector2.Zero);
        if (sizes != _last)
        {
            _last = sizes;
            DoScale();
        }
    }
}

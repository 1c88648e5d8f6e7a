/*
 * Walks the scene's tree backwards through the drawing order, so the first match is the topmost
 * object. Find tries the lifted objects first and then the ordinary roots, and Search descends
 * into children before it considers the node itself. Points are in scene coordinates, with the
 * origin at the centre of the screen.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Finds the topmost object at a point, in drawing order.</summary>
internal sealed class HitTester(Scene scene)
{
    public SceneObject? Find(Vector2 point)
    {
        // Many objects wait outside the visible area. They must not be hit there.
        if (MathF.Abs(point.X) > EngineApp.ScreenSize.X / 2 || MathF.Abs(point.Y) > EngineApp.ScreenSize.Y / 2)
        {
            return null;
        }

        // Sizes and matrices are read below, so pending layout has to be settled first.
        scene.SettleLayout();
        var lifted = scene.Lifted.BottomUp();
        for (int i = lifted.Length - 1; i >= 0; i--)
        {
            var node = lifted[i];
            // The search starts at the lifted node, so its ancestors need their own check here.
            // Their masks aren't consulted.
            if ((node.Parent is null || IsReachable(node.Parent)) && Search(node, node.Parent?.Transform.LocalToWorld ?? Matrix4x4.Identity, node.Transform.ParentSize, point, true) is { } hit)
            {
                return hit;
            }
        }

        for (int i = scene.RootList.Count - 1; i >= 0; i--)
        {
            if (Search(scene.RootList[i], Matrix4x4.Identity, EngineApp.ScreenSize, point, false) is { } hit)
            {
                return hit;
            }
        }

        return null;
    }

    /// <summary>Returns true if an object is active, and neither it nor anything around it lets touches through.</summary>
    public static bool IsReachable(SceneObject node)
    {
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Group is { Enabled: true, BlocksTouches: false })
            {
                return false;
            }
        }

        return node.ActiveInHierarchy;
    }

    private static SceneObject? Search(SceneObject node, in Matrix4x4 parentToWorld, Vector2 parentSize, Vector2 point, bool isLifted)
    {
        // Rejects the whole subtree. Children are searched with isLifted false, so a lifted
        // descendant is skipped here and found only through Find's first loop.
        if (!node.ActiveSelf || node.IsLifted != isLifted || node.Group is { Enabled: true, BlocksTouches: false })
        {
            return null;
        }

        var transform = node.Transform;
        var size = transform.SizeWithin(parentSize);
        var toWorld = transform.LocalMatrix(parentSize) * parentToWorld;
        bool isInside = IsInside(transform.DrawingMatrix(toWorld, size), size, point);
        // Only a mask cuts off children outside the node; without one they may stick out and are
        // still searched.
        if (!isInside && node.Mask is { Enabled: true })
        {
            return null;
        }

        var children = node.Children;
        for (int i = children.Count - 1; i >= 0; i--)
        {
            if (Search(children[i], toWorld, size, point, false) is { } hit)
            {
                return hit;
            }
        }

        // Children are drawn over their parent, so the node counts only after they have all
        // missed, and only with an enabled, touchable graphic.
        if (isInside)
        {
            foreach (var graphic in node.Graphics)
            {
                if (graphic.Enabled && graphic.IsTouchable)
                {
                    return node;
                }
            }
        }

        return null;
    }

    private static bool IsInside(SKMatrix toWorld, Vector2 size, Vector2 point)
    {
        // A matrix without an inverse, such as one with a scale of 0, leaves no area to hit.
        // Otherwise the point is compared in the node's own coordinates, edges included.
        if (!toWorld.TryInvert(out var inverse))
        {
            return false;
        }

        var p = inverse.MapPoint(point.X, point.Y);
        return p.X >= 0 && p.Y >= 0 && p.X <= size.X && p.Y <= size.Y;
    }
}

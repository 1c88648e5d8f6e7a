using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Finds what lies topmost under a point, as it is drawn.</summary>
internal sealed class HitTester(Scene scene)
{
    private readonly List<SceneObject> _lifted = [];

    public SceneObject? Find(Vector2 point)
    {
        scene.SettleLayout();
        // Lifted objects hide in any branch, so the tree is walked once for them and then searched from the top.
        _lifted.Clear();
        foreach (var root in scene.RootList)
        {
            CollectLifted(root);
        }

        foreach (var node in _lifted.Select((node, i) => (node, i)).OrderByDescending(x => x.node.Sorting!.Order).ThenByDescending(x => x.i).Select(x => x.node))
        {
            if (IsReachable(node) && Search(node, node.Parent?.Transform.UnsettledLocalToWorld ?? Matrix4x4.Identity, node.Transform.ParentSize, point, true) is { } hit)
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

    private static bool IsReachable(SceneObject node)
    {
        for (var above = node.Parent; above is not null; above = above.Parent)
        {
            if (above.Group is { Enabled: true } group && (!group.BlocksTouches || group.Alpha < 0.002f))
            {
                return false;
            }
        }

        return true;
    }

    private void CollectLifted(SceneObject node)
    {
        if (!node.ActiveSelf)
        {
            return;
        }

        if (node.Sorting is { Enabled: true })
        {
            _lifted.Add(node);
        }

        foreach (var child in node.Children)
        {
            CollectLifted(child);
        }
    }

    private static SceneObject? Search(SceneObject node, in Matrix4x4 parentToWorld, Vector2 parentSize, Vector2 point, bool isLifted)
    {
        if (!node.ActiveSelf || (!isLifted && node.Sorting is { Enabled: true }) || node.Group is { Enabled: true, BlocksTouches: false })
        {
            return null;
        }

        var transform = node.Transform;
        var size = transform.SizeWithin(parentSize);
        var toWorld = transform.LocalMatrix(parentSize) * parentToWorld;
        bool isInside = IsInside(transform.DrawingMatrix(toWorld, size), size, point);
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
        if (!toWorld.TryInvert(out var inverse))
        {
            return false;
        }

        var p = inverse.MapPoint(point.X, point.Y);
        return p.X >= 0 && p.Y >= 0 && p.X <= size.X && p.Y <= size.Y;
    }
}

using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Draws the scene from back to front: parents before children, objects with a <see cref="SortingOverride"/> last.</summary>
public sealed partial class SceneRenderer(Scene scene)
{
    private readonly HashSet<SceneObject> _way = [];
    private GRRecordingContext? _gpu;

    /// <summary>The first object to draw. The surface already contains everything before it.</summary>
    private SceneObject? _from;

    /// <summary>The surface is saved before this object is drawn, as the picture of everything below it.</summary>
    private SceneObject? _keepBefore;

    private SKSurface? _surface;

    /// <summary>The last object that was drawn.</summary>
    private SceneObject? _topmost;

    /// <summary>Starts with a surface that has no content of the last frame.</summary>
    public void Forget()
    {
        _topmost = null;
        scene.Underlay.Drop();
    }

    /// <summary>Draws the next frame on the same surface, starting with the lowest object that has changed.</summary>
    public void DrawNext(SKSurface surface, SKPoint origin, float pixelsPerUnit)
    {
        (_from, _keepBefore) = scene.Underlay.Begin(surface, _topmost);
        _surface = surface;
        _way.Clear();
        if (_from is not null)
        {
            _way.UnionWith(Underlay.PathOf(_from).Path);
        }

        Draw(surface.Canvas, surface.Context, origin, pixelsPerUnit);
        (_from, _keepBefore, _surface) = (null, null, null);
    }

    /// <summary>Draws the whole scene with its origin at a point of the canvas. Cached pictures are stored on the GPU if there is one.</summary>
    public void Draw(SKCanvas canvas, GRRecordingContext? gpu, SKPoint origin, float pixelsPerUnit)
    {
        _gpu = gpu;
        if (_from is null)
        {
            canvas.Clear(scene.App.Backdrop.Outer);
        }

        var toDevice = ToDevice(origin, pixelsPerUnit);
        var pen = new Pen(canvas, pixelsPerUnit);
        int state = canvas.Save();
        foreach (var root in scene.RootList)
        {
            DrawNode(root, pen, toDevice, EngineApp.ScreenSize, 1, false);
        }

        foreach (var node in scene.Lifted.BottomUp())
        {
            DrawApart(node, pen, toDevice);
        }

        canvas.RestoreToCount(state);
    }

    /// <summary>Draws one object and everything below it over the existing content.</summary>
    internal void DrawAlone(SceneObject node, SKSurface surface, SKPoint origin, float pixelsPerUnit)
    {
        _gpu = surface.Context;
        DrawApart(node, new Pen(surface.Canvas, pixelsPerUnit), ToDevice(origin, pixelsPerUnit));
    }

    /// <summary>Returns whether the last frame ended with a part of this object, so that nothing is above it.</summary>
    internal bool IsTopmost(SceneObject node) => _topmost is { IsDestroyed: false } last && last.IsWithin(node);

    /// <summary>Returns the pixels that an object and everything below it cover.</summary>
    internal SKRect PlaceOf(SceneObject node, SKPoint origin, float pixelsPerUnit) =>
        Upright(node.Transform.LocalToWorld * ToDevice(origin, pixelsPerUnit)).MapRect(BoundsOf(node, node.Transform.Size));

    /// <summary>Returns the matrix to the canvas for coordinates relative to a pivot with y down.</summary>
    internal static SKMatrix Upright(in Matrix4x4 m) => new(m.M11, -m.M21, m.M41, m.M12, -m.M22, m.M42, 0, 0, 1);

    internal bool HasGpu => _gpu is not null;

    internal SKSurface CreateSurface(SKSizeI size) => CreateSurface(size, _gpu);

    internal static SKSurface CreateSurface(SKSizeI size, GRRecordingContext? gpu)
    {
        var info = new SKImageInfo(Math.Max(1, size.Width), Math.Max(1, size.Height), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        return (gpu is null ? null : SKSurface.Create(gpu, true, info)) ?? SKSurface.Create(info);
    }

    /// <summary>Draws an object's content on a separate surface.</summary>
    internal void DrawInside(SceneObject node, SKCanvas canvas, in Matrix4x4 toDevice, Vector2 size, float pixelsPerUnit) =>
        DrawContent(node, new Pen(canvas, pixelsPerUnit), toDevice, size, 1);

    /// <summary>Returns the bounds of an object and everything below it, relative to its pivot with y down.</summary>
    internal SKRect BoundsOf(SceneObject node, Vector2 size)
    {
        var bounds = SKRect.Empty;
        AddBounds(node, Matrix4x4.CreateScale(1, -1, 1), size, null, ref bounds);
        return bounds;
    }

    private static void AddBounds(SceneObject node, in Matrix4x4 toTop, Vector2 size, SKRect? clip, ref SKRect bounds)
    {
        var matrix = node.Transform.DrawingMatrix(toTop, size);
        foreach (var graphic in node.Graphics)
        {
            if (graphic.Enabled)
            {
                var r = SKRect.Create(size.X, size.Y);
                r.Inflate(graphic.Overhang, graphic.Overhang);
                r = matrix.MapRect(r);
                if (clip is { } limit)
                {
                    r.Intersect(limit);
                }

                bounds = bounds.IsEmpty ? r : SKRect.Union(bounds, r);
            }
        }

        if (node.Mask is { Enabled: true })
        {
            var own = matrix.MapRect(SKRect.Create(size.X, size.Y));
            if (clip is { } outer)
            {
                own.Intersect(outer);
            }

            clip = own;
        }

        foreach (var child in node.Children)
        {
            if (child.ActiveSelf && !child.IsLifted)
            {
                AddBounds(child, child.Transform.LocalMatrix(size) * toTop, child.Transform.SizeWithin(size), clip, ref bounds);
            }
        }
    }

    private static Matrix4x4 ToDevice(SKPoint origin, float pixelsPerUnit) =>
        Matrix4x4.CreateScale(pixelsPerUnit, -pixelsPerUnit, 1) * Matrix4x4.CreateTranslation(origin.X, origin.Y, 0);

    private static float AlphaAbove(SceneObject node)
    {
        float alpha = 1;
        for (var above = node.Parent; above is not null; above = above.Parent)
        {
            alpha *= above.Group is { Enabled: true } group ? group.Alpha : 1;
        }

        return alpha;
    }

    /// <summary>Draws an object outside its parent's order.</summary>
    private void DrawApart(SceneObject node, in Pen pen, in Matrix4x4 toDevice)
    {
        var above = node.Parent is { } parent ? parent.Transform.LocalToWorld * toDevice : toDevice;
        DrawNode(node, pen, above, node.Transform.ParentSize, AlphaAbove(node), node.IsLifted);
    }

    private void DrawNode(SceneObject node, in Pen pen, in Matrix4x4 parentToDevice, Vector2 parentSize, float alpha, bool isLifted)
    {
        if (!node.ActiveSelf || node.IsLifted != isLifted)
        {
            return;
        }

        scene.App.Curtain?.MoveOn(node);
        var group = node.Group is { Enabled: true } own ? own : null;
        alpha *= group?.Alpha ?? 1;

        if (!Reaches(node))
        {
            return;
        }

        if (alpha < 0.002f)
        {
            // The object from which the frame was to be drawn is out of sight here.
            _from = null;
            return;
        }

        var transform = node.Transform;
        var size = transform.SizeWithin(parentSize);
        var toDevice = transform.LocalMatrix(parentSize) * parentToDevice;
        if (_from is null && (node.Boundary is not null || node.Blur is not null))
        {
            _topmost = node;
        }

        int state = group is { IsPale: true } ? BeginPale(node, pen.Canvas, toDevice, size) : -1;
        if (node.Blur is { IsSeen: true } blur)
        {
            blur.DrawTo(this, pen.Canvas, toDevice, size, alpha, pen.PixelsPerUnit);
        }
        else if (node.Boundary is not { Enabled: true } boundary || !boundary.DrawTo(this, pen.Canvas, toDevice, size, alpha, pen.PixelsPerUnit))
        {
            DrawContent(node, pen, toDevice, size, alpha);
        }

        if (state >= 0)
        {
            pen.Canvas.RestoreToCount(state);
        }
    }

    /// <summary>Returns false for objects that the surface already contains.</summary>
    private bool Reaches(SceneObject node)
    {
        if (_keepBefore is not null && ReferenceEquals(node, _keepBefore))
        {
            _keepBefore = null;
            scene.Underlay.Keep(_surface!);
        }

        if (_from is null)
        {
            return true;
        }

        if (ReferenceEquals(node, _from))
        {
            _from = null;
            return true;
        }

        return _way.Contains(node);
    }

    private int BeginPale(SceneObject node, SKCanvas canvas, in Matrix4x4 toDevice, Vector2 size)
    {
        canvas.SetMatrix(Upright(toDevice));
        using var paint = new SKPaint { ColorFilter = ColorFilters.Off };
        return canvas.SaveLayer(BoundsOf(node, size), paint);
    }

    private void DrawContent(SceneObject node, in Pen pen, in Matrix4x4 toDevice, Vector2 size, float alpha)
    {
        var canvas = pen.Canvas;
        if (node.Graphics.Count > 0 && _from is null)
        {
            _topmost = node;
            canvas.SetMatrix(node.Transform.DrawingMatrix(toDevice, size));
            foreach (var graphic in node.Graphics)
            {
                if (graphic.Enabled)
                {
                    DrawGraphic(graphic, new DrawContext(canvas, new SKSize(size.X, size.Y), alpha, pen.PixelsPerUnit));
                }
            }
        }

        var children = node.Children;
        if (children.Count == 0)
        {
            return;
        }

        if (node.Mask is { Enabled: true } mask)
        {
            DrawMasked(node, mask, pen, toDevice, size, alpha);
        }
        else
        {
            DrawChildren(children, pen, toDevice, size, alpha);
        }
    }

    private void DrawChildren(IReadOnlyList<SceneObject> children, in Pen pen, in Matrix4x4 toDevice, Vector2 size, float alpha)
    {
        for (int i = 0; i < children.Count; i++)
        {
            DrawNode(children[i], pen, toDevice, size, alpha, false);
        }
    }

    private void DrawGraphic(Graphic graphic, in DrawContext context)
    {
        int state = context.Canvas.SaveCount;
        try
        {
            graphic.Draw(context);
        }
        catch (Exception e)
        {
            context.Canvas.RestoreToCount(state);
            scene.App.Log.Error($"{graphic.Path} can't be drawn", e);
            graphic.Enabled = false;
        }
    }

    private readonly record struct Pen(SKCanvas Canvas, float PixelsPerUnit);
}

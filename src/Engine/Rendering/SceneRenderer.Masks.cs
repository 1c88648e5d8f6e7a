/*
 * Draws the children of a masked object, clipped to its rect. Without soft edges DrawMasked draws
 * them once; otherwise it calls DrawPart for the inner area and for each strip along a soft edge,
 * and the children are drawn again each time.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

public sealed partial class SceneRenderer
{
    private void DrawMasked(SceneObject node, Mask mask, in Pen pen, in Matrix4x4 toDevice, Vector2 size, float alpha)
    {
        var canvas = pen.Canvas;
        var toOwn = node.Transform.DrawingMatrix(toDevice, size);
        var rect = SKRect.Create(size.X, size.Y);
        int state = canvas.Save();
        // The clip is fixed in device space when it is set, so it still holds after the children
        // set their own matrices.
        canvas.SetMatrix(toOwn);
        if (mask.Radius > 0)
        {
            using var shape = new SKRoundRect(rect, mask.Radius);
            canvas.ClipRoundRect(shape, antialias: true);
        }
        else
        {
            canvas.ClipRect(rect);
        }

        var soft = mask.Soft;
        if (soft == default)
        {
            DrawChildren(node.Children, pen, toDevice, size, alpha);
            canvas.RestoreToCount(state);
            return;
        }

        var inner = new SKRect(soft.Left, soft.Top, rect.Right - soft.Right, rect.Bottom - soft.Bottom);
        DrawPart(node, pen, toDevice, toOwn, size, alpha, inner, null);
        // Only the strips along the edges need a separate layer to fade in.
        ReadOnlySpan<(SKRect Strip, SKPoint Out, SKPoint In)> strips =
        [
            (rect with { Bottom = inner.Top }, new SKPoint(0, 0), new SKPoint(0, inner.Top)),
            (rect with { Top = inner.Bottom }, new SKPoint(0, rect.Bottom), new SKPoint(0, inner.Bottom)),
            (inner with { Left = 0, Right = inner.Left }, new SKPoint(0, 0), new SKPoint(inner.Left, 0)),
            (inner with { Left = inner.Right, Right = rect.Right }, new SKPoint(rect.Right, 0), new SKPoint(inner.Right, 0)),
        ];
        // The upper and lower strips span the full width, the side strips just the inner height,
        // so the parts don't overlap. An inset of 0 leaves an empty strip, which is skipped.
        foreach (var (strip, from, to) in strips)
        {
            if (strip is { Width: > 0, Height: > 0 })
            {
                using var fade = SKShader.CreateLinearGradient(from, to, [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp);
                DrawPart(node, pen, toDevice, toOwn, size, alpha, strip, fade);
            }
        }

        canvas.RestoreToCount(state);
    }

    private void DrawPart(SceneObject node, in Pen pen, in Matrix4x4 toDevice, SKMatrix toOwn, Vector2 size, float alpha, SKRect part, SKShader? fade)
    {
        var canvas = pen.Canvas;
        int state = canvas.Save();
        canvas.SetMatrix(toOwn);
        canvas.ClipRect(part);
        if (fade is not null)
        {
            // The layer keeps the children apart from the canvas; without it the fade would also
            // erase what lies behind them.
            canvas.SaveLayer(part, null);
        }

        DrawChildren(node.Children, pen, toDevice, size, alpha);
        if (fade is not null)
        {
            // DstIn multiplies the layer by the gradient's alpha: 5 units into a 20 unit strip,
            // 25% remains.
            using var paint = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
            // Drawing the children has changed the matrix, and the strip and gradient are in the
            // object's own coordinates.
            canvas.SetMatrix(toOwn);
            canvas.DrawRect(part, paint);
        }

        // This also merges the faded layer into the canvas.
        canvas.RestoreToCount(state);
    }
}

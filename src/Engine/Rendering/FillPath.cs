/*
 * Turns a fill amount into a path: a straight fill cuts the rect along one axis, a round one is a
 * wedge about its centre.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The visible part of a rect for a fill amount.</summary>
internal static class FillPath
{
    /// <summary>
    /// The amount is used unclamped, and the caller must dispose the path.
    /// </summary>
    public static SKPath Of(FillShape shape, float amount, SKRect r)
    {
        using var builder = new SKPathBuilder();
        switch (shape)
        {
            case FillShape.Right:
                builder.AddRect(new SKRect(r.Left, r.Top, r.Left + r.Width * amount, r.Bottom));
                break;
            // The fill grows towards the left, so the right edge stays: from 0 to 100, an amount
            // of 0.25 gives 75 to 100.
            case FillShape.Left:
                builder.AddRect(new SKRect(r.Right - r.Width * amount, r.Top, r.Right, r.Bottom));
                break;
            case FillShape.Up:
                builder.AddRect(new SKRect(r.Left, r.Bottom - r.Height * amount, r.Right, r.Bottom));
                break;
            case FillShape.Down:
                builder.AddRect(new SKRect(r.Left, r.Top, r.Right, r.Top + r.Height * amount));
                break;
            default:
                // Half the diagonal is at most 0.71 of the longer side, so this radius covers the
                // corners, but the wedge also extends beyond the rect.
                float reach = MathF.Max(r.Width, r.Height);
                builder.MoveTo(r.MidX, r.MidY);
                // Starts at the top, joined to the centre by a line; 0.25 clockwise ends at the
                // right.
                builder.ArcTo(SKRect.Create(r.MidX - reach, r.MidY - reach, 2 * reach, 2 * reach), -90, (shape == FillShape.Clockwise ? 360 : -360) * amount, false);
                builder.Close();
                break;
        }

        return builder.Detach();
    }
}

using SkiaSharp;

namespace Studio.Engine;

/// <summary>The paints for one style and size, kept while the text exists.</summary>
internal sealed class TextPaints : IDisposable
{
    private readonly TextStyle _style;
    private readonly SKPaint _outline;
    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _gradient = new() { IsAntialias = true };
    private readonly SKPaint _picture = new();
    private SKColor _tint = SKColors.White;

    public TextPaints(TextStyle style, float size, float capHeight)
    {
        _style = style;
        _outline = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = style.OutlineWidth * size / style.Size, StrokeJoin = SKStrokeJoin.Round };
        if (style.BottomColor is { } bottom)
        {
            _gradient.Shader = SKShader.CreateLinearGradient(new SKPoint(0, -capHeight * size), default, [style.Color, bottom], SKShaderTileMode.Clamp);
        }
    }

    /// <summary>Returns the paint for a layer with an opacity.</summary>
    public SKPaint Layer(float alpha)
    {
        _picture.Color = Faded(SKColors.White, alpha);
        return _picture;
    }

    /// <summary>Returns the paint for outlines. The given opacity replaces the style's.</summary>
    public SKPaint Outline(float alpha)
    {
        _outline.Color = Faded(_style.Outline.WithAlpha(255), alpha);
        return _outline;
    }

    /// <summary>Returns the paint for letters, using the colour of their tags or, if that is null, the style's.</summary>
    public SKPaint Fill(SKColor? own, SKColor tint, float alpha)
    {
        if (own is null && _style.BottomColor is not null)
        {
            if (tint != _tint)
            {
                _tint = tint;
                _gradient.ColorFilter = tint == SKColors.White ? null : SKColorFilter.CreateBlendMode(tint, SKBlendMode.Modulate);
            }

            _gradient.Color = Faded(SKColors.White, alpha);
            return _gradient;
        }

        var color = own ?? _style.Color;
        _fill.Color = Faded(tint == SKColors.White ? color : new SKColor(Times(color.Red, tint.Red), Times(color.Green, tint.Green), Times(color.Blue, tint.Blue), color.Alpha), alpha);
        return _fill;
    }

    /// <summary>Draws a picture at its exact size on the screen.</summary>
    public void DrawPicture(SKCanvas canvas, Sprite picture, SKRect place, float alpha)
    {
        float scale = canvas.TotalMatrix.MapRadius(1);
        int side = Math.Max(1, (int)MathF.Round(place.Width * scale));
        _picture.Color = Faded(SKColors.White, alpha);
        canvas.DrawImage(side > 512 ? picture.Image : picture.At(side, side, 0), place, new SKSamplingOptions(SKFilterMode.Linear), _picture);
    }

    public void Dispose()
    {
        _outline.Dispose();
        _fill.Dispose();
        _picture.Dispose();
        _gradient.Dispose();
    }

    private static byte Times(byte a, byte b) => (byte)(a * b / 255);

    private static SKColor Faded(SKColor color, float alpha) => alpha >= 1 ? color : color.WithAlpha((byte)MathF.Round(color.Alpha * Math.Max(0, alpha)));
}

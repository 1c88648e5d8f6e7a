using SkiaSharp;

namespace Studio.Engine.Tests;

/// <summary>The shipped fonts, and helpers for laying out texts with them.</summary>
internal static class TextSamples
{
    public static readonly FontLibrary Fonts = FontLibrary.Default;
    public static readonly TextStyle Body = new() { Size = 40 };
    public static readonly TextStyle Title = new() { Size = 60, Face = FontLibrary.Title, Outline = SKColors.Navy, OutlineWidth = 12, Drop = 6 };
    public static readonly TextOptions AsWritten = new() { Align = TextAlign.Left, Shrinks = false };
    public static readonly TextOptions OneLine = AsWritten with { Wraps = false };

    public static float WidthOf(string text, TextStyle? style = null) => new TextBlock(Fonts, text, style ?? Body, OneLine).Measure().Width;

    /// <summary>Returns the lines of a text in a box that is just wide enough for another text.</summary>
    public static IEnumerable<string> LinesWithin(string text, string widest, TextOptions? options = null) =>
        new TextBlock(Fonts, text, Body, options ?? AsWritten).LinesIn(new SKSize(WidthOf(widest) + 0.5f, float.PositiveInfinity)).Select(line => line.TrimEnd());

    /// <summary>Draws a text in white on black.</summary>
    public static SKBitmap Drawn(TextBlock block, int width, int height)
    {
        var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        block.Draw(canvas, SKRect.Create(width, height));
        return bitmap;
    }
}

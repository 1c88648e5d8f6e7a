using Studio.Engine;

namespace Studio.Game;

/// <summary>A place in a carousel's row, and how things move from it to the next one.</summary>
public sealed class PlacementMarker : ITemplateRecord
{
    private static readonly Curve Even = Curve.Parse("0 0, 1 1");

    /// <summary>Its position and scale are those of an item that rests here.</summary>
    public RectTransform Marker = null!;

    /// <summary>Its alpha is that of an item that rests here.</summary>
    public CanvasGroup CanvasGroup = null!;

    public Curve PositionCurve = Even;
    public Curve ScaleCurve = Even;
    public Curve AlphaCurve = Even;
}

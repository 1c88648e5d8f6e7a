using Studio.Engine;

namespace Studio.Game;

/// <summary>A fixed position in a carousel's row, with the easing curves for items that move from it to the next one.</summary>
public sealed class PlacementMarker : ITemplateRecord
{
    private static readonly Curve Even = Curve.Parse("0 0, 1 1");

    /// <summary>Defines the position and scale of an item at this marker.</summary>
    public RectTransform Marker = null!;

    /// <summary>Defines the alpha of an item at this marker.</summary>
    public CanvasGroup CanvasGroup = null!;

    public Curve PositionCurve = Even;
    public Curve ScaleCurve = Even;
    public Curve AlphaCurve = Even;
}

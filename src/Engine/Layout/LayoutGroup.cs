using System.Numerics;

namespace Studio.Engine;

/// <summary>Places the active children of its object. While disabled, it leaves them where they are.</summary>
public abstract class LayoutGroup : Component
{
    [field: TemplateField] public Insets Padding { get; set => Set(ref field, value); }

    [field: TemplateField] public float Spacing { get; set => Set(ref field, value); }

    /// <summary>How the children are aligned if there is space left: 0 is left or top, 1 is right or bottom.</summary>
    [field: TemplateField] public Vector2 Alignment { get; set => Set(ref field, value); } = new(0.5f, 0.5f);

    /// <summary>Returns the size that the children need within a width.</summary>
    protected internal abstract Vector2 Measure(float maxWidth);

    /// <summary>Places all children in the current rect.</summary>
    protected internal abstract void Arrange();

    protected internal override void OnEnable() => OwnerOrNull?.MarkLayoutChanged();

    protected List<SceneObject> Items()
    {
        var items = new List<SceneObject>();
        foreach (var child in SceneObject.Children)
        {
            if (child.ActiveSelf && child.LayoutItem is not { IsIgnored: true })
            {
                items.Add(child);
            }
        }

        return items;
    }

    /// <summary>Places a child at an offset from the upper left corner of this rect.</summary>
    protected static void Place(SceneObject child, Vector2 topLeft, Vector2 size)
    {
        var t = child.Transform;
        t.AnchorMin = t.AnchorMax = new Vector2(0, 1);
        t.SizeDelta = size;
        t.AnchoredPosition = new Vector2(topLeft.X + t.Pivot.X * size.X, -topLeft.Y - (1 - t.Pivot.Y) * size.Y);
        LayoutMeasure.ArrangeBelow(child);
    }

    protected void Set<T>(ref T field, T value) => Set(ref field, value, static node => node.MarkLayoutChanged());
}

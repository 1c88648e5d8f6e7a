using System.Numerics;

namespace Studio.Engine;

/// <summary>The common base of rows and columns: places children one after the other.</summary>
public abstract class Line(bool isRow) : LayoutGroup
{
    /// <summary>Children are stretched to the height of the row or the width of the column.</summary>
    [field: TemplateField] public bool Fill { get; set => Set(ref field, value); }

    /// <summary>Free space is distributed between the children instead of around them.</summary>
    [field: TemplateField] public bool Spread { get; set => Set(ref field, value); }

    protected internal override Vector2 Measure(float maxWidth)
    {
        float along = 0;
        float across = 0;
        int count = 0;
        foreach (var child in Items())
        {
            var size = LayoutMeasure.Wanted(child, maxWidth - Padding.Total.X);
            along += Along(size);
            across = MathF.Max(across, Across(size));
            count++;
        }

        return Join(along + Spacing * Math.Max(0, count - 1), across) + Padding.Total;
    }

    protected internal override void Arrange()
    {
        var items = Items();
        if (items.Count == 0)
        {
            return;
        }

        var inner = Transform.Size - Padding.Total;
        var sizes = new Vector2[items.Count];
        float used = Spacing * (items.Count - 1);
        float grow = 0;
        for (int i = 0; i < items.Count; i++)
        {
            if (Fill && !isRow)
            {
                // A text's height depends on the width that it is about to get.
                items[i].Transform.SetSize(new Vector2(inner.X, items[i].Transform.Size.Y));
            }

            sizes[i] = LayoutMeasure.Wanted(items[i], inner.X);
            float share = items[i].LayoutItem?.Grow ?? 0;
            grow += share;
            used += share > 0 ? 0 : Along(sizes[i]);
        }

        float free = Along(inner) - used;
        float gap = Spacing;
        float at = 0;
        if (grow <= 0 && Spread && items.Count > 1)
        {
            gap += MathF.Max(0, free) / (items.Count - 1);
        }
        else if (grow <= 0)
        {
            at = free * Along(Alignment);
        }

        for (int i = 0; i < items.Count; i++)
        {
            float share = items[i].LayoutItem?.Grow ?? 0;
            float along = share > 0 ? MathF.Max(0, free) * share / grow : Along(sizes[i]);
            float across = Fill ? Across(inner) : Across(sizes[i]);
            var place = Join(at, (Across(inner) - across) * Across(Alignment));
            Place(items[i], place + new Vector2(Padding.Left, Padding.Top), Join(along, across));
            at += along + gap;
        }
    }

    private float Along(Vector2 v) => isRow ? v.X : v.Y;

    private float Across(Vector2 v) => isRow ? v.Y : v.X;

    private Vector2 Join(float along, float across) => isRow ? new Vector2(along, across) : new Vector2(across, along);
}

/// <summary>Children side by side, from left to right.</summary>
public sealed class Row() : Line(true);

/// <summary>Children below each other, from top to bottom.</summary>
public sealed class Column() : Line(false);

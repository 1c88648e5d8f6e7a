/*
 * Turns an element's placement attributes into the anchors, pivot, size and position of its node.
 * Raw attribute text gathers in one dictionary: the constructor copies the inherited entries, Read
 * lays the element's own over them, and Apply converts the result one axis at a time through Axis
 * and Share. FindIgnored looks at the merged values, so Read must have run on the same element
 * first. In a layout group, unless ignoreLayout is "true", edges and offsets are left out and only
 * the size counts.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Studio.Engine;

/// <summary>
/// Reads where an element is placed: `left`, `right`, `top` and `bottom` are distances from the parent's edges, `w` and `h` set the size as a number,
/// a share like "50%" or "auto", and `x` and `y` are offsets from the centre. An axis without any of them is filled.
/// </summary>
internal sealed class Placement
{
    public static readonly HashSet<string> Names = ["left", "right", "top", "bottom", "w", "h", "x", "y", "margin", "pivot", "grow", "minW", "ignoreLayout", "scale", "rotation"];
    /// <summary>
    /// Read and FindIgnored treat both edges of an axis alike, so top can stand as Low here. Apply
    /// passes bottom as the low end instead.
    /// </summary>
    private static readonly (string Low, string High, string Size, string Shift)[] Axes = [("left", "right", "w", "x"), ("top", "bottom", "h", "y")];
    private readonly ValueReader _reader;
    private readonly Dictionary<string, string> _given;

    /// <summary>Starts from the placement in a widget's own file, if there is one.</summary>
    public Placement(ValueReader reader, Placement? inherited)
    {
        _reader = reader;
        // A copy, because Read and Apply change the dictionary and the inherited placement must
        // stay as it is.
        _given = inherited is null ? [] : new Dictionary<string, string>(inherited._given);
    }

    /// <summary>Reads an element's placement attributes. They replace the inherited ones of the same axis.</summary>
    public void Read(XElement element)
    {
        var own = element.Attributes().Where(a => Names.Contains(a.Name.LocalName)).ToDictionary(a => a.Name.LocalName, a => a.Value);
        foreach (var (low, high, size, shift) in Axes)
        {
            // A margin counts as an edge on both axes.
            bool hasEdge = own.ContainsKey(low) || own.ContainsKey(high) || own.ContainsKey("margin");
            // An offset replaces inherited edges only when the axis has a size: inherited
            // left="10" w="100" with own x="5" becomes centred, 5 off the middle. Without a size,
            // the edges stay and the offset moves the filled span.
            if (hasEdge || (own.ContainsKey(shift) && (own.ContainsKey(size) || _given.ContainsKey(size))))
            {
                _given.Remove(low);
                _given.Remove(high);
            }

            if (hasEdge)
            {
                _given.Remove(shift);
            }

            // Two edges already determine the extent, so an inherited size must go or Axis would
            // use it instead of filling.
            if (own.ContainsKey("margin") || (own.ContainsKey(low) && own.ContainsKey(high)))
            {
                _given.Remove(size);
            }
        }

        foreach (var (name, value) in own)
        {
            // Written after the removals, so that the element's own values survive them.
            _given[name] = value;
        }
    }

    /// <summary>Returns the attributes that have no effect in this place, with the reason.</summary>
    public IEnumerable<(string Name, string Message)> FindIgnored(XElement element, LayoutGroup? group)
    {
        var own = element.Attributes().Select(a => a.Name.LocalName).Where(Names.Contains).ToHashSet();
        bool isFree = group is null || _given.GetValueOrDefault("ignoreLayout") == "true";
        if (isFree && own.Contains("grow"))
        {
            yield return ("grow", "only has an effect in a Row or Column");
        }

        if (!isFree)
        {
            string place = group!.GetType().Name;
            foreach (string name in own.Where(name => name is "left" or "right" or "top" or "bottom" or "x" or "y" or "margin"))
            {
                yield return (name, $"has no effect, because the {place} around the element positions it; to position it yourself, add ignoreLayout=\"true\"");
            }

            bool isGrid = group is Grid;
            // A Grid sets both sizes, a filling Column the width and a filling Row the height.
            foreach (var (size, isSet) in new[] { ("w", isGrid || group is Column { Fill: true }), ("h", isGrid || group is Row { Fill: true }) })
            {
                if (own.Contains(size) && (isSet || _given[size].EndsWith('%')))
                {
                    yield return (size, isSet ? $"has no effect, because the {place} around the element sets this size" : $"percentages don't work in a {place}; to fill the free space, use grow=\"1\"");
                }
            }

            yield break;
        }

        // Only axes with a size, own or inherited, are checked: without one, Axis can still add
        // the offset to a filled span.
        foreach (var (low, high, size, shift) in Axes.Where(axis => own.Contains(axis.Size) || _given.ContainsKey(axis.Size)))
        {
            if (own.Contains(shift) && (own.Contains(low) || own.Contains(high)))
            {
                yield return (shift, $"'{(own.Contains(low) ? low : high)}' already sets the position");
            }
            else if (own.Contains(size) && own.Contains(low) && own.Contains(high))
            {
                yield return (size, $"'{low}' and '{high}' already set the size");
            }
        }
    }

    public void Apply(SceneObject node, bool isInGroup, bool hasContent)
    {
        if (_given.TryGetValue("margin", out string? margin))
        {
            var m = (Insets)_reader.Read(margin, typeof(Insets))!;
            foreach (var (edge, value) in new[] { ("left", m.Left), ("top", m.Top), ("right", m.Right), ("bottom", m.Bottom) })
            {
                // TryAdd lets explicit edges win: margin="8" with left="20" gives 20 on the left
                // and 8 on the other sides.
                _given.TryAdd(edge, value.ToString(System.Globalization.CultureInfo.InvariantCulture));
            }
        }

        bool isFree = !isInGroup || _given.GetValueOrDefault("ignoreLayout") == "true";
        var x = Axis(Number("left"), Number("right"), "w", "x", isFree, hasContent);
        // On the vertical axis, the low end is the bottom.
        var y = Axis(Number("bottom"), Number("top"), "h", "y", isFree, hasContent);
        var t = node.Transform;
        // A given pivot replaces those that Axis chose for both axes. The position below is
        // computed from the final pivot, so the edges stay where they were asked for.
        t.Pivot = _given.TryGetValue("pivot", out string? pivot) ? (Vector2)_reader.Read(pivot, typeof(Vector2))! : new Vector2(x.Pivot, y.Pivot);
        t.AnchorMin = new Vector2(x.AnchorMin, y.AnchorMin);
        t.AnchorMax = new Vector2(x.AnchorMax, y.AnchorMax);
        t.SizeDelta = new Vector2(x.Size, y.Size);
        // The edges are given, and the anchored position follows from the pivot.
        t.AnchoredPosition = new Vector2(x.Low + t.Pivot.X * x.Size, y.Low + t.Pivot.Y * y.Size);
        if (_given.TryGetValue("scale", out string? scale))
        {
            t.LocalScale = (Vector3)_reader.Read(scale, typeof(Vector3))!;
        }

        if (Number("rotation") is { } turn)
        {
            t.Rotation = turn;
        }

        bool ignores = _given.GetValueOrDefault("ignoreLayout") == "true";
        float grow = Number("grow") ?? 0;
        if (x.IsAuto || y.IsAuto || ignores || grow > 0)
        {
            // An existing item is reused, and all five values below are overwritten, with defaults
            // for missing attributes.
            if (node.LayoutItem is null)
            {
                node.AttachDormant(new LayoutItem());
            }
        }

        if (node.LayoutItem is { } item)
        {
            (item.AutoWidth, item.AutoHeight, item.IsIgnored, item.Grow, item.MinWidth) = (x.IsAuto, y.IsAuto, ignores, grow, Number("minW") ?? 0);
        }
    }

    /// <summary>
    /// Low is the distance from the low anchor to the element's low edge. Size is added to the
    /// distance between the anchors, so it is negative for a filled span with insets.
    /// </summary>
    private readonly record struct Span(float AnchorMin, float AnchorMax, float Low, float Size, float Pivot, bool IsAuto);

    private Span Axis(float? low, float? high, string sizeName, string shiftName, bool isFree, bool hasContent)
    {
        string? sizeText = _given.GetValueOrDefault(sizeName);
        if (isFree && sizeText?.EndsWith('%') == true)
        {
            return Share((float)_reader.Read(sizeText[..^1], typeof(float))! / 100, low, high, Number(shiftName) ?? 0);
        }

        // Without a size, an element with content sizes itself in a group or when exactly one edge
        // is given. With both edges or neither, it fills the axis.
        bool isAuto = sizeText == "auto" || (sizeText is null && hasContent && (!isFree || low is null != high is null));
        float? size = sizeText is null or "auto" ? null : Number(sizeName);
        float shift = Number(shiftName) ?? 0;
        if (!isFree)
        {
            return new Span(0, 0, 0, size ?? 0, 0.5f, isAuto);
        }

        if (size is null && !isAuto)
        {
            float l = low ?? 0;
            // left="10" right="20" gives Low 10 and Size -30, so a parent 300 wide leaves 270.
            return new Span(0, 1, l + shift, -l - (high ?? 0), 0.5f, false);
        }

        float extent = size ?? 0;
        if (low is { } fromLow)
        {
            // An automatic size starts at 0 with the pivot on the given edge, so that growth goes
            // away from that edge.
            return new Span(0, 0, fromLow, extent, isAuto ? 0 : 0.5f, isAuto);
        }

        // right="10" w="100" gives Low -110, which puts the right edge 10 inside the parent. In
        // the centre, x="20" w="100" gives Low -30, so the middle lands at 20.
        return high is { } fromHigh
            ? new Span(1, 1, -fromHigh - extent, extent, isAuto ? 1 : 0.5f, isAuto)
            : new Span(0.5f, 0.5f, shift - extent / 2, extent, 0.5f, isAuto);
    }

    /// <summary>A share of the parent's size, at an edge or in the centre.</summary>
    private static Span Share(float part, float? low, float? high, float shift) => low is { } fromLow
        ? new Span(0, part, fromLow, 0, 0.5f, false)
        : high is { } fromHigh ? new Span(1 - part, 1, -fromHigh, 0, 0.5f, false)
        : new Span(0.5f - part / 2, 0.5f + part / 2, shift, 0, 0.5f, false);

    /// <summary>
    /// Null means missing or "auto", which differs from 0: left="0" still ties the element to that
    /// edge.
    /// </summary>
    private float? Number(string name) => _given.TryGetValue(name, out string? text) && text != "auto" ? (float)_reader.Read(text, typeof(float))! : null;
}

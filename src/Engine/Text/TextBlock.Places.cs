using System.Globalization;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The positions of letters in a box, for touches, carets and selections.</summary>
public sealed partial class TextBlock
{
    /// <summary>Returns the link at a point, or null.</summary>
    public string? LinkAt(SKPoint point, SKRect box)
    {
        var layout = LayoutFor(box.Size);
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            var place = layout.Place(i, box, Options);
            if (point.Y < place.Y || point.Y >= place.Y + layout.HeightOf(layout.Lines[i]))
            {
                continue;
            }

            float x = (point.X - place.X) / layout.Size;
            foreach (var letter in LetterBox.Of(layout.Lines[i]))
            {
                if (x >= letter.Left && x < letter.Right && letter.Piece.Length > 0)
                {
                    return _markup.SpanAt(letter.Start).Link;
                }
            }
        }

        return null;
    }

    /// <summary>Returns the caret before the letter at an index of <see cref="Text"/>: a rect without width, as high as its line.</summary>
    public SKRect CaretAt(int index, SKRect box)
    {
        index = Math.Clamp(index, 0, Text.Length);
        var layout = LayoutFor(box.Size);
        int number = layout.Lines.Count - 1;
        while (number > 0 && layout.Lines[number].Start > index)
        {
            number--;
        }

        var line = layout.Lines[number];
        var place = layout.Place(number, box, Options);
        float x = place.X + layout.Size * XOf(index, line);
        return new SKRect(x, place.Y, x, place.Y + layout.HeightOf(line));
    }

    /// <summary>Returns the index of <see cref="Text"/> whose caret is nearest to a point.</summary>
    public int IndexAt(SKPoint point, SKRect box)
    {
        var layout = LayoutFor(box.Size);
        int number = 0;
        while (number < layout.Lines.Count - 1 && point.Y >= layout.Place(number + 1, box, Options).Y)
        {
            number++;
        }

        var line = layout.Lines[number];
        float x = (point.X - layout.Place(number, box, Options).X) / layout.Size;
        float nearest = float.MaxValue;
        int found = line.Start;
        LetterBox[] letters = [.. LetterBox.Of(line).Where(letter => letter.Piece.Length > 0)];
        int last = letters.Select(letter => letter.End).DefaultIfEmpty().Max();
        if (number + 1 < layout.Lines.Count && layout.Lines[number + 1].Start == last)
        {
            // This position belongs to the next line.
            last = -1;
        }

        foreach (var letter in letters)
        {
            // A caret after a letter is drawn before the next one, which may be elsewhere if the direction changes.
            foreach (int index in Stops(letter).Where(index => index < letter.End || index == last))
            {
                float distance = MathF.Abs(XIn(letter, index) - x);
                if (distance < nearest)
                {
                    nearest = distance;
                    found = index;
                }
            }
        }

        return found;
    }

    /// <summary>Returns the areas of the letters between two indices, one for each part of a line.</summary>
    public IReadOnlyList<SKRect> AreasOf(int start, int end, SKRect box)
    {
        var areas = new List<SKRect>();
        var layout = LayoutFor(box.Size);
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            var place = layout.Place(i, box, Options);
            float bottom = place.Y + layout.HeightOf(layout.Lines[i]);
            foreach (var letter in LetterBox.Of(layout.Lines[i]).Where(letter => letter.End > start && letter.Start < end))
            {
                float from = XIn(letter, Math.Max(start, letter.Start));
                float to = XIn(letter, Math.Min(end, letter.End));
                var area = new SKRect(place.X + Math.Min(from, to) * layout.Size, place.Y, place.X + Math.Max(from, to) * layout.Size, bottom);
                if (areas.Count > 0 && areas[^1].Top == area.Top && MathF.Abs(areas[^1].Right - area.Left) < 0.5f)
                {
                    areas[^1] = areas[^1] with { Right = area.Right };
                }
                else
                {
                    areas.Add(area);
                }
            }
        }

        return areas;
    }

    private float XOf(int index, TextLine line)
    {
        float behind = 0;
        foreach (var letter in LetterBox.Of(line).Where(letter => letter.Piece.Length > 0))
        {
            if (index >= letter.Start && index < letter.End)
            {
                return XIn(letter, index);
            }

            behind = index == letter.End ? letter.Far : behind;
        }

        return behind;
    }

    /// <summary>Returns the x position of an index within a letter. Characters drawn as one glyph share its width.</summary>
    private float XIn(LetterBox letter, int index)
    {
        if (index <= letter.Start || index >= letter.End)
        {
            return index <= letter.Start ? letter.Near : letter.Far;
        }

        int[] stops = [.. Stops(letter)];
        int part = Array.FindLastIndex(stops, stop => stop <= index);
        return letter.Near + (letter.Far - letter.Near) * part / (stops.Length - 1);
    }

    private IEnumerable<int> Stops(LetterBox letter)
    {
        for (int i = letter.Start; i < letter.End; i += StringInfo.GetNextTextElementLength(Text.AsSpan(i)))
        {
            yield return i;
        }

        yield return letter.End;
    }
}

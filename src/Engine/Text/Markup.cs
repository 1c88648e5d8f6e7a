/*
 * Strips tags from a text and records one TextSpan per remaining character, so an index into Text
 * also finds its formatting. Read cleans the source first and returns it directly if it has
 * neither '<' nor a backslash. Otherwise ReadTags walks through it, while Apply and Close change
 * _now, the formatting that Add stores with each letter. Tags that they refuse stay in the text as
 * ordinary letters.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>A text without its tags, and the formatting of each letter.</summary>
internal sealed class Markup
{
    /// <summary>The placeholder character for a picture.</summary>
    public const char PictureMark = '\uFFFC';

    private readonly StringBuilder _text = new();
    /// <summary>
    /// Add keeps this as long as _text. It stays empty if no tags were read, and SpanAt then
    /// answers Plain for any index.
    /// </summary>
    private readonly List<TextSpan> _spans = [];
    private readonly List<(string Tag, TextSpan Before)> _open = [];
    private readonly float _size;
    private TextSpan _now = TextSpan.Plain;

    private Markup(float size) => _size = size;

    public string Text { get; private set; } = "";

    /// <summary>Returns the formatting of the letter at an index.</summary>
    public TextSpan SpanAt(int index) => _spans.Count == 0 ? TextSpan.Plain : _spans[index];

    /// <summary>Parses a text with tags. Absolute sizes in tags are converted to factors of the given size.</summary>
    public static Markup Read(string source, float size)
    {
        var markup = new Markup(size);
        source = WithoutControls(source);
        if (!source.AsSpan().ContainsAny('<', '\\'))
        {
            markup.Text = source;
            return markup;
        }

        markup.ReadTags(source);
        return markup;
    }

    /// <summary>Takes a text literally, including anything that looks like a tag.</summary>
    public static Markup Plain(string source) => new(1) { Text = WithoutControls(source) };

    /// <summary>
    /// Replaces tabs and separators with spaces. Other control characters, and surrogates without their other half, become invisible. All indices
    /// stay the same.
    /// </summary>
    private static string WithoutControls(string source) => !source.Any(static c => IsControl(c) || char.IsSurrogate(c)) ? source : string.Create(source.Length, source, static (to, from) =>
    {
        for (int i = 0; i < to.Length; i++)
        {
            // A surrogate is kept if it forms a pair with the next or the previous character. Of
            // high, high, low, just the first is replaced.
            bool isHalf = char.IsSurrogate(from[i])
                && !(i + 1 < from.Length && char.IsSurrogatePair(from[i], from[i + 1])) && !(i > 0 && char.IsSurrogatePair(from[i - 1], from[i]));
            to[i] = from[i] is '\t' or '\u2028' or '\u2029' ? ' ' : isHalf || IsControl(from[i]) ? '\u2060' : from[i];
        }
    });

    private static bool IsControl(char c) => (char.IsControl(c) && c != '\n') || c is '\u2028' or '\u2029';

    private void ReadTags(string source)
    {
        for (int i = 0; i < source.Length;)
        {
            // Without a '>' the index is -1, and a refused tag has changed nothing. Either way the
            // '<' becomes a letter and reading goes on right after it, so "1 < 2 > 0" stays as it
            // is.
            if (source[i] == '<' && source.IndexOf('>', i) is var end and > 0 && Apply(source.AsSpan(i + 1, end - i - 1)))
            {
                i = end + 1;
            }
            else if (source[i] == '\\' && i + 1 < source.Length && source[i + 1] == 'n')
            {
                Add('\n', _now);
                i += 2;
            }
            else
            {
                Add(source[i++], _now);
            }
        }

        Text = _text.ToString();
    }

    private void Add(char letter, TextSpan span)
    {
        _text.Append(letter);
        _spans.Add(span);
    }

    private bool Apply(ReadOnlySpan<char> tag)
    {
        if (tag.StartsWith("/"))
        {
            return Close(tag[1..].Trim().ToString().ToLowerInvariant());
        }

        int equals = tag.IndexOf('=');
        string name = (equals < 0 ? tag : tag[..equals]).Trim().ToString().ToLowerInvariant();
        string value = equals < 0 ? "" : tag[(equals + 1)..].Trim().Trim('"').Trim('\'').ToString();
        // The name is everything before the equals sign, so it contains a space here. The picture
        // takes one placeholder letter and _now stays unchanged, so nothing has to be closed.
        if (name == "sprite name" && value.Length > 0)
        {
            Add(PictureMark, _now with { Sprite = value });
            return true;
        }

        // A known name with an unusable value gives null too, so a size tag with 0 shows up as
        // text.
        var next = name switch
        {
            "b" when equals < 0 => _now with { IsBold = true },
            "i" when equals < 0 => _now with { IsItalic = true },
            "link" when value.Length > 0 => _now with { Link = value },
            "color" when ColorOf(value) is { } color => _now with { Color = color },
            "size" when ScaleOf(value) is { } scale => _now with { Scale = scale },
            _ => null,
        };
        if (next is null)
        {
            return false;
        }

        _open.Add((name, _now));
        _now = next;
        return true;
    }

    /// <summary>Closes the last open tag of that name. Tags opened since then continue.</summary>
    private bool Close(string name)
    {
        int at = _open.FindLastIndex(tag => tag.Tag == name);
        if (at < 0)
        {
            // A closing tag without an open partner vanishes if its name is known, and stays
            // visible otherwise.
            return name is "b" or "i" or "link" or "color" or "size";
        }

        var before = _open[at].Before;
        // Just this tag's property goes back. If bold opens, then italic, and bold closes first,
        // italic lasts until its own closing tag.
        _now = Restore(_now, before, name);
        _open.RemoveAt(at);
        return true;
    }

    private static TextSpan Restore(TextSpan span, TextSpan before, string name) => name switch
    {
        "b" => span with { IsBold = before.IsBold },
        "i" => span with { IsItalic = before.IsItalic },
        "link" => span with { Link = before.Link },
        "color" => span with { Color = before.Color },
        _ => span with { Scale = before.Scale },
    };

    /// <summary>
    /// Returns a factor of the base size, which replaces an outer factor instead of multiplying it.
    /// With a base size of 20, both 30 and 150% give 1.5. The range applies to the number as
    /// written, and NaN fails it as well.
    /// </summary>
    private float? ScaleOf(string value)
    {
        bool isPercent = value.EndsWith('%');
        bool isNumber = float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float number);
        return !isNumber || number is not (> 0 and < 10000) ? null : isPercent ? number / 100 : number / _size;
    }

    /// <summary>
    /// Green is spelled out because SKColors.Green has a green value of 128, not 255. If HexColor
    /// returns null, Apply refuses the tag.
    /// </summary>
    private static SKColor? ColorOf(string value)
    {
        return value.ToLowerInvariant() switch
        {
            "white" => SKColors.White,
            "black" => SKColors.Black,
            "red" => SKColors.Red,
            "green" => new SKColor(0, 255, 0),
            "blue" => SKColors.Blue,
            "yellow" => SKColors.Yellow,
            "orange" => SKColors.Orange,
            "purple" => SKColors.Purple,
            "grey" or "gray" => SKColors.Gray,
            _ => HexColor.Read(value),
        };
    }
}

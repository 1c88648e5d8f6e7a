/*
 * Turns the text of an attribute into a value of its member's type. Read checks the type against
 * each kind it knows and throws a FormatException if none fits; StyleSheet catches that and lists
 * it as a problem. Arrays and lists call Read again for each part, while vectors, insets and rects
 * get their parts from Numbers. Named colours and whole styles come from the given sheet.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Converts texts of layout and style files to values.</summary>
public sealed class ValueReader(StyleSheet? styles, SpriteStore? sprites)
{
    public StyleSheet? Styles => styles;

    /// <summary>Converts a text to a value of that type. Throws with a message for the file's author.</summary>
    public object? Read(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
        {
            return text.Replace("\\n", "\n");
        }

        if (type == typeof(bool))
        {
            return text switch { "true" => true, "false" => false, _ => throw new FormatException($"'{text}' is neither true nor false") };
        }

        if (type.IsEnum)
        {
            // Hyphens are dropped and case is ignored, so "top-left" matches a member TopLeft.
            return Enum.TryParse(type, text.Replace("-", ""), true, out object? member) ? member : throw new FormatException($"'{text}' is not one of {string.Join(", ", Enum.GetNames(type))}");
        }

        if (type == typeof(SKColor))
        {
            return Color(text);
        }

        if (type == typeof(Curve))
        {
            return Curve.Parse(text);
        }

        if (type == typeof(Sprite))
        {
            return sprites?.Find(text) ?? throw new FormatException($"The picture '{text}' is missing or broken");
        }

        if (type == typeof(Vector2))
        {
            float[] n = Numbers(text, 1, 2);
            return n.Length == 1 ? new Vector2(n[0]) : new Vector2(n[0], n[1]);
        }

        if (type == typeof(Vector3))
        {
            float[] n = Numbers(text, 1, 3);
            // "5" gives (5, 5, 5), but "1 2" gives (1, 2, 0).
            return n.Length == 1 ? new Vector3(n[0]) : new Vector3(n[0], n[1], n.Length > 2 ? n[2] : 0);
        }

        if (type == typeof(Insets))
        {
            float[] n = Numbers(text, 1, 4);
            // Two numbers repeat as a pair: "8 4" becomes 8, 4, 8, 4. Three pass Numbers and are
            // refused here.
            return n.Length switch { 1 => new Insets(n[0]), 2 => new Insets(n[0], n[1], n[0], n[1]), 4 => new Insets(n[0], n[1], n[2], n[3]), _ => throw new FormatException($"'{text}' needs 1, 2 or 4 numbers") };
        }

        if (type == typeof(SKRect))
        {
            float[] n = Numbers(text, 4, 4);
            // The last two numbers are the right and bottom edges, not a size: "10 20 110 70" is
            // 100 wide and 50 high.
            return new SKRect(n[0], n[1], n[2], n[3]);
        }

        if (type.IsArray || (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)))
        {
            return ReadMany(text, type);
        }

        // A sheet adds its styles in file order while it reads, so a style or colour used as a
        // value must stand earlier in that file or in the sheet below.
        if (styles?.Find(type, text) is { } style)
        {
            return style;
        }

        if (type.IsPrimitive || type == typeof(decimal))
        {
            return Number(text, type);
        }

        throw new FormatException(styles?.Knows(type) == true ? $"There is no {type.Name} named '{text}'" : $"A value of type {type.Name} can't be set in a layout");
    }

    private static object Number(string text, Type type)
    {
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            // Brings the failures to one type. StyleSheet doesn't catch an OverflowException, so
            // without this a byte of "300" would stop the whole sheet from loading.
            throw new FormatException($"'{text}' is not a valid {type.Name}");
        }
    }

    private static float[] Numbers(string text, int least, int most)
    {
        string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return parts.Length < least || parts.Length > most
            ? throw new FormatException($"'{text}' needs {least} to {most} numbers")
            : [.. parts.Select(part => (float)Number(part, typeof(float)))];
    }

    private SKColor Color(string text) =>
        styles?.Find(typeof(SKColor), text) is SKColor named ? named
        : HexColor.Read(text) ?? throw new FormatException($"'{text}' is neither a named colour nor #RRGGBB or #RRGGBBAA");

    private object ReadMany(string text, Type type)
    {
        var item = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        // Vectors contain spaces themselves, and strings may, so their items are split at commas:
        // "1 2, 3 4" gives two vectors. A string item can't contain a comma.
        char separator = item == typeof(string) || item == typeof(Vector2) || item == typeof(Vector3) ? ',' : ' ';
        // Empty parts are dropped, so an empty text gives an empty array or list.
        string[] parts = text.Split(separator, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(item, parts.Length);
            for (int i = 0; i < parts.Length; i++)
            {
                array.SetValue(Read(parts[i], item), i);
            }

            return array;
        }

        var list = (IList)Activator.CreateInstance(type)!;
        foreach (string part in parts)
        {
            list.Add(Read(part, item));
        }

        return list;
    }
}

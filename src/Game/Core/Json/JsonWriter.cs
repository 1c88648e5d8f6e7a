/*
 * Turns a value into JSON by recursion. Write chooses the form by the runtime type, and
 * WriteObject and WriteList call it again for their contents. They all append to one
 * StringBuilder, so a second top-level Write would continue the same text. A value must not
 * contain itself, because the recursion ends only at values without contents.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>Builds one compact JSON text.</summary>
internal sealed class JsonWriter
{
    private readonly StringBuilder _text = new();

    public override string ToString() => _text.ToString();

    public void Write(object? value)
    {
        switch (value)
        {
            // JSON has no form for NaN and the infinities.
            case null or double.NaN or double.PositiveInfinity or double.NegativeInfinity
                or float.NaN or float.PositiveInfinity or float.NegativeInfinity:
                _text.Append("null");
                break;
            // The order of the cases matters: a string is also an IEnumerable, and so is a
            // dictionary, so both must be matched before the list case.
            case string text:
                WriteText(text);
                break;
            case bool flag:
                _text.Append(flag ? "true" : "false");
                break;
            case sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal:
                // The invariant culture keeps the decimal point a point; a comma would split 1.5
                // into two values.
                _text.Append(((IFormattable)value).ToString(null, CultureInfo.InvariantCulture));
                break;
            case IDictionary map:
                WriteObject(map);
                break;
            case IEnumerable list:
                WriteList(list);
                break;
            default:
                // An enum value ends up here, not among the numbers, and is written as its name.
                WriteText(Convert.ToString(value, CultureInfo.InvariantCulture)!);
                break;
        }
    }

    private void WriteObject(IDictionary map)
    {
        _text.Append('{');
        string separator = "";
        foreach (DictionaryEntry entry in map)
        {
            _text.Append(separator);
            // JSON keys must be strings, so the number 5 as a key becomes "5".
            WriteText(Convert.ToString(entry.Key, CultureInfo.InvariantCulture)!);
            _text.Append(':');
            Write(entry.Value);
            separator = ",";
        }

        _text.Append('}');
    }

    private void WriteList(IEnumerable list)
    {
        _text.Append('[');
        // Empty before the first item only, so no comma is left over at either end.
        string separator = "";
        foreach (object? item in list)
        {
            _text.Append(separator);
            Write(item);
            separator = ",";
        }

        _text.Append(']');
    }

    private void WriteText(string text)
    {
        _text.Append('"');
        foreach (char c in text)
        {
            _ = c switch
            {
                '"' => _text.Append("\\\""),
                '\\' => _text.Append("\\\\"),
                '\b' => _text.Append("\\b"),
                '\f' => _text.Append("\\f"),
                '\n' => _text.Append("\\n"),
                '\r' => _text.Append("\\r"),
                '\t' => _text.Append("\\t"),
                < ' ' or > '~' => _text.Append("\\u").Append(((int)c).ToString("x4", CultureInfo.InvariantCulture)),
                _ => _text.Append(c),
            };
        }

        _text.Append('"');
    }
}

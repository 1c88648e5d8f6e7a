/*
 * Parses JSON by recursive descent, with _at as the position that the methods share. ReadAll calls
 * ReadValue, which picks a method by the next character; ReadObject and ReadList call it again for
 * their contents. Peek skips whitespace, so afterwards _at stands on the character it returned,
 * and the reading methods rely on that. A mistake throws and leaves _at and _depth as they were,
 * so an instance serves one text.
 */
using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>Parses one JSON text.</summary>
internal ref struct JsonParser(string text, IEqualityComparer<string>? keys = null)
{
    // Limits the nesting, because texts may come from outside and a stack overflow can't be caught.
    private const int MaxDepth = 256;
    private readonly ReadOnlySpan<char> _text = text;
    /// <summary>
    /// A byte order mark isn't among the whitespace that Peek skips, so it is passed over here.
    /// </summary>
    private int _at = text.StartsWith('\uFEFF') ? 1 : 0;
    private int _depth;

    public object? ReadAll()
    {
        object? value = ReadValue();
        // Peek returns '\0' for a real NUL character as well, so the position is checked too. With
        // "1 2" it stops at the 2 and throws.
        return Peek() == '\0' && _at >= _text.Length ? value : throw Mistake("Unexpected text after the end");
    }

    private object? ReadValue()
    {
        // _depth counts the enclosing objects and lists: a value inside 256 of them is read, one
        // inside 257 is refused.
        if (_depth > MaxDepth)
        {
            throw Mistake("Too many nested values");
        }

        switch (Peek())
        {
            case '{':
                return ReadObject();
            case '[':
                return ReadList();
            case '"':
                return ReadText();
            case '-' or (>= '0' and <= '9'):
                return ReadNumber();
            default:
                return ReadWord();
        }
    }

    private Dictionary<string, object?> ReadObject()
    {
        var result = new Dictionary<string, object?>(keys);
        _depth++;
        for (bool more = Open('}'); more; more = Next('}'))
        {
            // This also rejects a trailing comma: after {"a":1, the loop goes on and finds '}'
            // instead of a quote.
            if (Peek() != '"')
            {
                throw Mistake("A key is missing");
            }

            string key = ReadText();
            Take(':');
            // A repeated key overwrites the earlier value.
            result[key] = ReadValue();
        }

        _depth--;
        return result;
    }

    private List<object?> ReadList()
    {
        var result = new List<object?>();
        _depth++;
        for (bool more = Open(']'); more; more = Next(']'))
        {
            result.Add(ReadValue());
        }

        _depth--;
        return result;
    }

    private string ReadText()
    {
        _at++;
        var rest = _text[_at..];
        // Text without escapes is copied in one piece. For "ab" the closing quote is at index 2 of
        // rest, so _at moves on by 3 to pass it. If a backslash comes first, the loop below starts
        // again from the first character.
        int plain = rest.IndexOfAny('"', '\\');
        if (plain >= 0 && rest[plain] == '"')
        {
            _at += plain + 1;
            return rest[..plain].ToString();
        }

        var result = new StringBuilder();
        while (_at < _text.Length)
        {
            char c = _text[_at++];
            if (c == '"')
            {
                return result.ToString();
            }

            result.Append(c == '\\' ? ReadEscape() : c);
        }

        throw Mistake("Unterminated string");
    }

    private char ReadEscape()
    {
        // At the end of the text, '\0' leads to the default case and throws.
        char c = _at < _text.Length ? _text[_at++] : '\0';
        switch (c)
        {
            case '"' or '\\' or '/':
                return c;
            case 'b':
                return '\b';
            case 'f':
                return '\f';
            case 'n':
                return '\n';
            case 'r':
                return '\r';
            case 't':
                return '\t';
            // Four hex digits give one UTF-16 unit. A character such as an emoji takes two escapes
            // in a row, whose halves join up in the result.
            case 'u' when _at + 4 <= _text.Length
                && ushort.TryParse(_text.Slice(_at, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ushort unit):
                _at += 4;
                return (char)unit;
            default:
                throw Mistake("Unknown escape sequence");
        }
    }

    private object ReadNumber()
    {
        int length = _text[_at..].IndexOfAnyExcept("+-.0123456789eE");
        var digits = length < 0 ? _text[_at..] : _text.Slice(_at, length);
        _at += digits.Length;
        // The first character is left out because a leading minus doesn't call for a double: -12
        // becomes a long, 1e3 the double 1000. A whole number that doesn't fit a long becomes 0.
        if (!digits[1..].ContainsAny("+-.eE"))
        {
            return long.TryParse(digits, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long whole) ? whole : 0L;
        }

        return double.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out double number)
            ? number
            : throw Mistake("Invalid number");
    }

    private object? ReadWord()
    {
        var rest = _text[Math.Min(_at, _text.Length)..];
        foreach (var (word, value) in (ReadOnlySpan<(string, object?)>)[("true", true), ("false", false), ("null", null)])
        {
            // Only the start is compared. "nullx" passes here, and the x is rejected when the
            // caller looks for what follows the value.
            if (rest.StartsWith(word))
            {
                _at += word.Length;
                return value;
            }
        }

        throw Mistake("A value is missing");
    }

    /// <summary>Enters an object or list. Returns false if it is empty, and then also skips its end.</summary>
    private bool Open(char end)
    {
        _at++;
        if (Peek() != end)
        {
            return true;
        }

        _at++;
        return false;
    }

    private bool Next(char end)
    {
        if (Peek() == ',')
        {
            _at++;
            return true;
        }

        // Without a comma the end must follow, otherwise Take throws.
        Take(end);
        return false;
    }

    private void Take(char expected)
    {
        if (Peek() != expected)
        {
            throw Mistake($"'{expected}' is missing");
        }

        _at++;
    }

    private char Peek()
    {
        while (_at < _text.Length && _text[_at] is ' ' or '\t' or '\r' or '\n')
        {
            _at++;
        }

        // '\0' equals none of the marks the callers look for, so they need no separate check for
        // the end of the text.
        return _at < _text.Length ? _text[_at] : '\0';
    }

    private readonly FormatException Mistake(string what) =>
        new($"{what} in line {_text[..Math.Min(_at, _text.Length)].Count('\n') + 1} of the JSON text.");
}

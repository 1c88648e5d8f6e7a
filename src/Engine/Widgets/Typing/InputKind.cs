namespace Studio.Engine;

/// <summary>The kind of text that a field accepts.</summary>
public enum InputKind
{
    Any,

    /// <summary>A whole number.</summary>
    Integer,

    /// <summary>A number with a decimal point.</summary>
    Decimal,

    /// <summary>An email address without spaces.</summary>
    Email,

    /// <summary>Shown as dots.</summary>
    Password,
}

/// <summary>Removes characters that a field doesn't accept from typed and pasted text.</summary>
internal static class InputKinds
{
    /// <summary>Returns the part of a text that can be inserted between the text before and after the caret.</summary>
    public static string Accept(this InputKind kind, string text, string before, string after, bool isMultiline)
    {
        string all = text.ReplaceLineEndings("\n");
        var taken = new System.Text.StringBuilder();
        foreach (char c in all)
        {
            bool fits = kind switch
            {
                _ when char.IsControl(c) => c == '\n' && isMultiline,
                InputKind.Integer or InputKind.Decimal when c == '-' => before.Length + taken.Length == 0 && !after.StartsWith('-'),
                InputKind.Decimal when c is '.' or ',' => !(before + taken + after).Contains('.'),
                InputKind.Integer or InputKind.Decimal => char.IsAsciiDigit(c),
                InputKind.Email => !char.IsWhiteSpace(c),
                _ => true,
            };
            if (fits)
            {
                taken.Append(c == ',' && kind == InputKind.Decimal ? '.' : c);
            }
        }

        return taken.ToString();
    }
}

namespace Studio.Engine;

/// <summary>What may be typed into a field.</summary>
public enum InputKind
{
    Any,

    /// <summary>A whole number.</summary>
    Integer,

    /// <summary>A number with a point.</summary>
    Decimal,

    /// <summary>An e-mail address: no spaces.</summary>
    Email,

    /// <summary>Shown as dots.</summary>
    Password,
}

/// <summary>Takes out of typed and pasted texts what a field does not accept.</summary>
internal static class InputKinds
{
    /// <summary>The part of a text that a field takes at a place between what stands before and after it.</summary>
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

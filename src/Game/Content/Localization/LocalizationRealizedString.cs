namespace Studio.Game;

/// <summary>The value of a placeholder: either plain text, or another text to localize.</summary>
public sealed partial class LocalizationRealizedString
{
    public string Localize() => Literal.Length > 0
        ? Literal
        : Blob?.Localize() ?? throw new InvalidOperationException("A placeholder of a text to localize has no value");
}

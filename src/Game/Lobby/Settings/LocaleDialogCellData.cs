namespace Studio.Game;

/// <summary>A language in the list.</summary>
public sealed class LocaleDialogCellData : GridCellData
{
    /// <summary>The language's code, such as "en-US".</summary>
    public required string LocaleCode { get; init; }

    /// <summary>The language's name in the language itself.</summary>
    public required string LocaleDisplayString { get; init; }
}

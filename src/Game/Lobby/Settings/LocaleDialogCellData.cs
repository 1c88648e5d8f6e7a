namespace Studio.Game;

/// <summary>A language to choose.</summary>
public sealed class LocaleDialogCellData : GridCellData
{
    /// <summary>The language's code, such as "en-US".</summary>
    public required string LocaleCode { get; init; }

    /// <summary>What those who speak it call it.</summary>
    public required string LocaleDisplayString { get; init; }
}

namespace Studio.Engine;

/// <summary>The groups of scripts for which fonts are chosen.</summary>
internal enum ScriptGroup : byte
{
    /// <summary>Digits, signs and spaces, which use the font of the letters beside them.</summary>
    Common,
    Latin,
    Greek,
    Cyrillic,
    Hebrew,
    Arabic,
    Devanagari,
    Thai,
    Korean,

    /// <summary>Chinese and Japanese.</summary>
    Han,
    Other,
}

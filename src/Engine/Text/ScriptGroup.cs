namespace Studio.Engine;

/// <summary>The kinds of letters that faces are chosen for.</summary>
internal enum ScriptGroup : byte
{
    /// <summary>Digits, signs and spaces, which look like the letters beside them.</summary>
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

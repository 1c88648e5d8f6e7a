namespace Studio.Engine;

/// <summary>The bidirectional class of a character, by Unicode's names.</summary>
internal enum BidiClass : byte
{
    /// <summary>Left to right.</summary>
    L,

    /// <summary>Right to left, like Hebrew.</summary>
    R,

    /// <summary>Right to left, like Arabic.</summary>
    AL,

    /// <summary>European digits, their signs, terminators and separators.</summary>
    EN,
    ES,
    ET,
    CS,

    /// <summary>Arabic digits.</summary>
    AN,

    /// <summary>Marks that combine with the preceding letter.</summary>
    NSM,

    /// <summary>Invisible characters.</summary>
    BN,

    /// <summary>Paragraph and segment separators, whitespace, other neutral characters.</summary>
    B,
    S,
    WS,
    ON,

    /// <summary>Embeddings, overrides, isolates and their terminators.</summary>
    LRE,
    LRO,
    RLE,
    RLO,
    PDF,
    LRI,
    RLI,
    FSI,
    PDI,
}

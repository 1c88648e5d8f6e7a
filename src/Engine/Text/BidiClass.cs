namespace Studio.Engine;

/// <summary>How a letter takes part in the ordering of mixed directions; the names are Unicode's.</summary>
internal enum BidiClass : byte
{
    /// <summary>Left to right.</summary>
    L,

    /// <summary>Right to left, as Hebrew.</summary>
    R,

    /// <summary>Right to left, as Arabic.</summary>
    AL,

    /// <summary>European digits, signs beside them, their ends and separators.</summary>
    EN,
    ES,
    ET,
    CS,

    /// <summary>Arabic digits.</summary>
    AN,

    /// <summary>Marks on the letter before.</summary>
    NSM,

    /// <summary>Invisible.</summary>
    BN,

    /// <summary>Ends of paragraphs and segments, spaces, other signs.</summary>
    B,
    S,
    WS,
    ON,

    /// <summary>Embeddings, overrides and isolates, and their ends.</summary>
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

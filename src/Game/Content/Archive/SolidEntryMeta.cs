namespace Studio.Game;

/// <summary>What an archive's tables hold of one entry.</summary>
public sealed class SolidEntryMeta
{
    public required int Id { get; init; }

    /// <summary>The indices of the entry's tags, or null when it has none.</summary>
    public List<int>? Tags { get; init; }

    public byte[]? Meta { get; init; }

    public required int ContentLength { get; init; }

    /// <summary>Where the contents begin, counted from the start of the content region.</summary>
    public long ContentOffset { get; set; }
}

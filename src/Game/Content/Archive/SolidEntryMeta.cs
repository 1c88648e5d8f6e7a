namespace Studio.Game;

/// <summary>The metadata of an archive entry.</summary>
public sealed class SolidEntryMeta
{
    public required int Id { get; init; }

    /// <summary>The indices of the entry's tags, or null if it has none.</summary>
    public List<int>? Tags { get; init; }

    public byte[]? Meta { get; init; }

    public required int ContentLength { get; init; }

    /// <summary>The offset of the contents within the content region.</summary>
    public long ContentOffset { get; set; }
}

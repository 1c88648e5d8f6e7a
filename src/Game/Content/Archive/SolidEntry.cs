namespace Studio.Game;

/// <summary>One entry of an archive with its contents.</summary>
public sealed class SolidEntry
{
    public required int Id { get; init; }

    public required byte[] Contents { get; init; }

    public List<string>? Tags { get; init; }

    public byte[]? MetaData { get; init; }

    public long ContentOffset { get; init; }

    public int ContentLength { get; init; }
}

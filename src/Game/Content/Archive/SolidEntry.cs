/*
 * Pairs an archive entry's bytes with its tag names, both for reading and for adding.
 */
namespace Studio.Game;

/// <summary>An archive entry with its contents.</summary>
public sealed class SolidEntry
{
    public required int Id { get; init; }

    public required byte[] Contents { get; init; }

    public List<string>? Tags { get; init; }

    public byte[]? MetaData { get; init; }

    /// <summary>
    /// AddEntry ignores this offset, since Build assigns new ones.
    /// </summary>
    public long ContentOffset { get; init; }

    public int ContentLength { get; init; }
}

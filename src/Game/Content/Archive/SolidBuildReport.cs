namespace Studio.Game;

/// <summary>What building an archive wrote.</summary>
public sealed class SolidBuildReport
{
    public bool Successful { get; set; }

    public int NumEntries { get; set; }

    public long TotalLength { get; set; }

    /// <summary>The bytes in front of the content region.</summary>
    public long MetaLength { get; set; }

    public long PayloadLength { get; set; }

    public long PerEntryMetaLength { get; set; }

    public long UniqueTags { get; set; }
}

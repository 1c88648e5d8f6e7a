namespace Studio.Game;

/// <summary>The result of building an archive.</summary>
public sealed class SolidBuildReport
{
    public bool Successful { get; set; }

    public int NumEntries { get; set; }

    public long TotalLength { get; set; }

    /// <summary>The number of bytes before the content region.</summary>
    public long MetaLength { get; set; }

    public long PayloadLength { get; set; }

    public long PerEntryMetaLength { get; set; }

    public long UniqueTags { get; set; }
}

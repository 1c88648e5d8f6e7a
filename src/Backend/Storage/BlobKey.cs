namespace Studio.Backend;

/// <summary>Names one file of one player: what it is, and which of its kind.</summary>
internal sealed record BlobKey(long PlayerId, string Name, string Id)
{
    public const string Save = "GameSave";
    public const int MostBytes = 16 << 20;

    /// <summary>How long one can be.</summary>
    public int MaxBytes => Name == Save ? MostBytes : 1 << 20;
}

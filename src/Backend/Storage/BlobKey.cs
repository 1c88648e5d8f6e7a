namespace Studio.Backend;

/// <summary>Names one file of one player: what it is, and which of its kind.</summary>
internal sealed record BlobKey(long PlayerId, string Name, string Id)
{
    public const string Save = "GameSave";
    public const int MostBytes = 16 << 20;

    /// <summary>The copy of a save that a game makes each day, beside the save that it plays on with.</summary>
    public bool IsArchive => Name == Save && Id.Contains("-Archive-", StringComparison.Ordinal);

    /// <summary>How long one can be.</summary>
    public int MaxBytes => Name == Save ? MostBytes : 1 << 20;
}

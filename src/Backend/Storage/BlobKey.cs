namespace Studio.Backend;

/// <summary>Identifies a file of a player by its kind and its id.</summary>
internal sealed record BlobKey(long PlayerId, string Name, string Id)
{
    public const string Save = "GameSave";
    public const int MostBytes = 16 << 20;

    /// <summary>True for the daily copies of a save that games make, in addition to the current save.</summary>
    public bool IsArchive => Name == Save && Id.Contains("-Archive-", StringComparison.Ordinal);

    /// <summary>The maximum length of the file.</summary>
    public int MaxBytes => Name == Save ? MostBytes : 1 << 20;
}

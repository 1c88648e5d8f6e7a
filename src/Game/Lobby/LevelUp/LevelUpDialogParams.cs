namespace Studio.Game;

/// <summary>Which level was reached, and what it brings.</summary>
public sealed class LevelUpDialogParams : BaseDialogParams<bool>
{
    /// <summary>The track that the level belongs to.</summary>
    public required int LevelConfigEtid { get; init; }

    public required List<Grant> ResourceGrants { get; set; }

    public required int NewLevel { get; set; }
}

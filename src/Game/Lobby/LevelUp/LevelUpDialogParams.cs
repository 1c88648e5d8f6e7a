namespace Studio.Game;

/// <summary>Parameters of <see cref="LevelUpDialog"/>.</summary>
public sealed class LevelUpDialogParams : BaseDialogParams<bool>
{
    /// <summary>The track that the level belongs to.</summary>
    public required int LevelConfigEtid { get; init; }

    public required List<Grant> ResourceGrants { get; set; }

    public required int NewLevel { get; set; }
}

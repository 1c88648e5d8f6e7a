namespace Studio.Game;

/// <summary>Parameters of <see cref="CollectionLevelDialog"/>.</summary>
public sealed class CollectionLevelDialogParameters : BaseDialogParams<bool>
{
    public CollectionLevelDialogParameters()
    {
        Result = true;
    }

    /// <summary>What has opened the dialog.</summary>
    public string Source { get; init; } = "";

    /// <summary>The latest increase of the level. Less than 1 for none.</summary>
    public int CollectionIncrease { get; init; }
}

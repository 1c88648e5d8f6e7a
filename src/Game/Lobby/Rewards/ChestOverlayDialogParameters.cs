namespace Studio.Game;

/// <summary>Parameters of <see cref="ChestOverlayDialog"/>.</summary>
public sealed class ChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public ChestOverlayDialogParameters()
    {
        Result = true;
    }

    /// <summary>The type of chest: "wood", "silver", "gold" or "royal".</summary>
    public string ChestType { get; init; } = "";

    /// <summary>True if the player has already tapped to open the chest.</summary>
    public bool OpensAtOnce { get; init; }

    /// <summary>Whether to show the new collection level afterwards, if the chest has raised it.</summary>
    public bool ShowsCollectionLevel { get; init; } = true;

    public IList<Grant> Grants { get; init; } = [];
}

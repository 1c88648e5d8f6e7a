namespace Studio.Game;

/// <summary>Asks for a chest with what the player got.</summary>
public sealed class ChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public ChestOverlayDialogParameters()
    {
        Result = true;
    }

    /// <summary>The chest's look: "wood", "silver", "gold" or "royal".</summary>
    public string ChestType { get; init; } = "";

    /// <summary>The player has already asked to open it, and doesn't tap again.</summary>
    public bool OpensAtOnce { get; init; }

    /// <summary>The collection's levels follow when the chest has raised them.</summary>
    public bool ShowsCollectionLevel { get; init; } = true;

    public IList<Grant> Grants { get; init; } = [];
}

namespace Studio.Game;

/// <summary>Asks for the ladder of the collection's levels.</summary>
public sealed class CollectionLevelDialogParameters : BaseDialogParams<bool>
{
    public CollectionLevelDialogParameters()
    {
        Result = true;
    }

    /// <summary>Where the player came from.</summary>
    public string Source { get; init; } = "";

    /// <summary>What the level has just gained; less than 1 for nothing.</summary>
    public int CollectionIncrease { get; init; }
}

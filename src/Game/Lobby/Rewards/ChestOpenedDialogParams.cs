namespace Studio.Game;

/// <summary>Asks to show what was in a chest.</summary>
public sealed class ChestOpenedDialogParams : BaseDialogParams<bool>
{
    public ChestOpenedDialogParams() => Result = true;

    /// <summary>Gems first.</summary>
    public required List<Grant> ResourceGrants { get; init; }

    /// <summary>Opens another chest for a video; null where there is none.</summary>
    public Action? WatchAgainButtonCallback { get; init; }
}

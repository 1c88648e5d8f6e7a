namespace Studio.Game;

/// <summary>Parameters of <see cref="ChestOpenedDialog"/>.</summary>
public sealed class ChestOpenedDialogParams : BaseDialogParams<bool>
{
    public ChestOpenedDialogParams() => Result = true;

    /// <summary>The rewards, gems first.</summary>
    public required List<Grant> ResourceGrants { get; init; }

    /// <summary>Opens another chest after a video, or null if that isn't offered.</summary>
    public Action? WatchAgainButtonCallback { get; init; }
}

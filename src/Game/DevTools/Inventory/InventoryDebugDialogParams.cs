namespace Studio.Game;

/// <summary>Asks for the developers' list of resources.</summary>
public sealed class InventoryDebugDialogParams : DeveloperToolParams
{
    /// <summary>Ends when the list has closed.</summary>
    public TaskCompletionSource<bool> Promise { get; } = new();

    protected override void OnEnded() => Promise.TrySetResult(true);
}

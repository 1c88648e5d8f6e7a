namespace Studio.Game;

/// <summary>Asks for the developers' list of experiments.</summary>
public sealed class ExperimentOverridesDialogParams : DeveloperToolParams
{
    /// <summary>Ends when the list has closed and nothing has changed.</summary>
    public TaskCompletionSource<bool> Promise { get; } = new();

    protected override void OnEnded() => Promise.TrySetResult(true);
}

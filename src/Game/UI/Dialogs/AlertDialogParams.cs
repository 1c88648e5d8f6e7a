namespace Studio.Game;

/// <summary>The answer is true when the player pressed the button.</summary>
public sealed class AlertDialogParams : BaseDialogParams<bool>
{
    public string Header { get; init; } = "";

    public string Body { get; init; } = "";

    /// <summary>"OK" when nothing is said.</summary>
    public string ButtonText { get; init; } = "";
}

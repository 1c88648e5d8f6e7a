namespace Studio.Game;

/// <summary>Parameters of <see cref="AlertDialog"/>. The result is true if the player pressed the button.</summary>
public sealed class AlertDialogParams : BaseDialogParams<bool>
{
    public string Header { get; init; } = "";

    public string Body { get; init; } = "";

    /// <summary>Defaults to "OK".</summary>
    public string ButtonText { get; init; } = "";
}

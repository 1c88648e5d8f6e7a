namespace Studio.Game;

/// <summary>Parameters of <see cref="PiggyBankDialog"/>.</summary>
public sealed class PiggyBankDialogParams : BaseDialogParams<bool>
{
    /// <summary>Where in the game the dialog was opened, for analytics.</summary>
    public string Source { get; init; } = "";

    /// <summary>Completes when the celebration that follows a purchase is over.</summary>
    public Task Celebration { get; set; } = Task.CompletedTask;
}

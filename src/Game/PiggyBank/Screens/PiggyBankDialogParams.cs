namespace Studio.Game;

/// <summary>Asks for the piggy bank.</summary>
public sealed class PiggyBankDialogParams : BaseDialogParams<bool>
{
    /// <summary>The place from which the player came, for the statistics.</summary>
    public string Source { get; init; } = "";

    /// <summary>What follows a purchase when the dialog has gone.</summary>
    public Task Celebration { get; set; } = Task.CompletedTask;
}

namespace Studio.Game;

/// <summary>The piggy bank that fills while the player plays. The piggy bank is not offered yet.</summary>
public sealed class PiggyBankManager
{
    private static readonly Logger _log = Logger.For<PiggyBankManager>();

    public void Init() => _log.Info("The piggy bank is not offered yet");

    /// <summary>It holds enough to be bought.</summary>
    public bool CanPurchase => false;

    /// <summary>The next reminder comes after a while.</summary>
    public Task ResetPurchaseReminder()
    {
        _log.Info("Reminders of the piggy bank are not paced yet");
        return Task.CompletedTask;
    }
}

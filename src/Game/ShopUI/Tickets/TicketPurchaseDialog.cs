namespace Studio.Game;

/// <summary>Sells event tickets. It can't be opened yet.</summary>
public static class TicketPurchaseDialog
{
    private static readonly Logger _log = Logger.For(typeof(TicketPurchaseDialog));

    /// <summary>Ends with true when the player bought some.</summary>
    public static Task<bool> Display()
    {
        _log.Info("Tickets are not sold yet");
        return Task.FromResult(false);
    }
}

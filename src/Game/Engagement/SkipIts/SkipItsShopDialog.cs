namespace Studio.Game;

/// <summary>Sells skips. It can't be opened yet.</summary>
public static class SkipItsShopDialog
{
    private static readonly Logger _log = Logger.For(typeof(SkipItsShopDialog));

    /// <summary>Ends with true when the player bought some.</summary>
    public static Task<bool> Display()
    {
        _log.Info("Skips are not sold yet");
        return Task.FromResult(false);
    }
}

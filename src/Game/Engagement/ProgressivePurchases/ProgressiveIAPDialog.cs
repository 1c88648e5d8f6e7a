namespace Studio.Game;

/// <summary>The ladder of steps. It can't be opened yet.</summary>
public static class ProgressiveIAPDialog
{
    private static readonly Logger _log = Logger.For(typeof(ProgressiveIAPDialog));

    public static Task<bool> Display(bool auto)
    {
        _log.Info("The ladder has no dialog yet");
        return Task.FromResult(false);
    }
}

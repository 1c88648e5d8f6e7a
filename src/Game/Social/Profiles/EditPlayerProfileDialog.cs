namespace Studio.Game;

/// <summary>Lets the player change his name and face. It can't be opened yet.</summary>
public static class EditPlayerProfileDialog
{
    private static readonly Logger _log = Logger.For(typeof(EditPlayerProfileDialog));

    public static Task<bool> Display()
    {
        _log.Info("The profile can't be changed yet");
        return Task.FromResult(false);
    }
}

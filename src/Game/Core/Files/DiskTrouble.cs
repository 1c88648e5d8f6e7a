namespace Studio.Game;

/// <summary>Tells the player once, in plain words, that the device can't save the game's files.</summary>
public sealed class DiskTrouble
{
    private static readonly Logger _log = Logger.For<DiskTrouble>();
    private bool _isKnown;
    private bool _isRefusalKnown;

    public static void Report(Exception error) => GameApp.CurrentOrNull?.Services.Own<DiskTrouble>().Remember(error);

    /// <summary>
    /// Tells the player that a server in front of the services rejects saves of this size, and always will. From then on, progress is saved on the
    /// device only.
    /// </summary>
    public static void ReportRefusedSave()
    {
        var trouble = GameApp.Current.Services.Own<DiskTrouble>();
        if (!trouble._isRefusalKnown)
        {
            trouble._isRefusalKnown = true;
            Tell("save_refused").WrapErrors();
        }
    }

    /// <summary>Returns true if the device refuses to write files although it has free space. The game can then start without saving.</summary>
    public static bool IsRefusal(Exception error) => error is UnauthorizedAccessException || (error is IOException io && !ExceptionUtils.IsHDFull(io));

    private void Remember(Exception error)
    {
        if (!_isKnown)
        {
            _isKnown = true;
            _log.Error($"Can't save files on this device: {error.Message}");
            string key = error is IOException io && ExceptionUtils.IsHDFull(io) ? "disk_full" : "disk_not_writable";
            Tell(GameApp.Current.HasOwnServices ? key + "_alone" : key).WrapErrors();
        }
    }

    /// <summary>Waits for the end of the start, since no dialogs are shown before.</summary>
    private static async Task Tell(string key)
    {
        while (!GameState.LoadComplete)
        {
            await GameApp.Current.Waits.Lasting.Seconds(1);
        }

        await AlertDialog.Display(Loc.alize("disk_trouble"), Loc.alize(key));
    }
}

namespace Studio.Game;

/// <summary>Tells the player once, in plain words, that the device can't keep what the game writes.</summary>
public sealed class DiskTrouble
{
    private static readonly Logger _log = Logger.For<DiskTrouble>();
    private bool _isKnown;
    private bool _isRefusalKnown;

    public static void Report(Exception error) => GameApp.CurrentOrNull?.Services.Own<DiskTrouble>().Remember(error);

    /// <summary>Something in front of the services takes no save of this length, and never will. Only the device keeps the player's progress then.</summary>
    public static void ReportRefusedSave()
    {
        var trouble = GameApp.Current.Services.Own<DiskTrouble>();
        if (!trouble._isRefusalKnown)
        {
            trouble._isRefusalKnown = true;
            Tell("save_refused").WrapErrors();
        }
    }

    /// <summary>The device takes no files, whatever room it has. A start then goes on without them.</summary>
    public static bool IsRefusal(Exception error) => error is UnauthorizedAccessException || (error is IOException io && !ExceptionUtils.IsHDFull(io));

    private void Remember(Exception error)
    {
        if (!_isKnown)
        {
            _isKnown = true;
            _log.Error($"The device keeps nothing: {error.Message}");
            string key = error is IOException io && ExceptionUtils.IsHDFull(io) ? "disk_full" : "disk_not_writable";
            Tell(GameApp.Current.HasOwnServices ? key + "_alone" : key).WrapErrors();
        }
    }

    /// <summary>A start shows no dialogs, and much can fail in it.</summary>
    private static async Task Tell(string key)
    {
        while (!GameState.LoadComplete)
        {
            await GameApp.Current.Waits.Lasting.Seconds(1);
        }

        await AlertDialog.Display(Loc.alize("disk_trouble"), Loc.alize(key));
    }
}

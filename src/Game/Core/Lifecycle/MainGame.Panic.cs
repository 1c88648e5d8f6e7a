namespace Studio.Game;

/// <summary>Handles fatal failures.</summary>
public sealed partial class MainGame
{
    /// <summary>True if a fatal failure has been reported. Only a restart clears it.</summary>
    public bool IsPanicked { get; private set; }

    public string LastPanickHeader { get; private set; } = "";

    public string LastPanickBody { get; private set; } = "";

    public string LastPanickMessage { get; private set; } = "";

    public PanicSolution LastPanickSolution { get; private set; }

    /// <summary>Reports a fatal failure. The next frame shows it to the player.</summary>
    public void Panic(string header, string body, string message, PanicSolution solution)
    {
        _log.Error($"Panicking game for reason {message} {solution}");
        Trace.Log("PANIC - " + message);
        LastPanickHeader = header;
        LastPanickBody = body;
        LastPanickMessage = message;
        LastPanickSolution = solution;
        IsPanicked = true;
    }

    /// <summary>Stops the game and tells the player that another device has taken over the saves.</summary>
    public void OnStorageSessionInvalidated()
    {
        if (IsPanicked)
        {
            return;
        }

        IsPanicked = true;
        ServiceLocator.SimulationManager.Stop();
        ServiceLocator.LocalNotifs.TakeBack();
        Stats.Count(StatsAction.forced_restart);
        string body = Loc.alize("second_session_body", "gameName", GameConstants.AppDisplayName);
        Show(SessionPanicPopup, Loc.alize("second_session_title"), body, body, PanicSolution.Restart);
    }

    private void ShowPanic()
    {
        if (IsShown(PanicPopup) || IsShown(NewVersionPopup) || IsShown(SessionPanicPopup))
        {
            return;
        }

        var popup = PanicPopup;
        switch (LastPanickSolution)
        {
            case PanicSolution.Update:
                Stats.Count(StatsAction.version_update_required);
                popup = NewVersionPopup ?? PanicPopup;
                break;
            case PanicSolution.Restart:
                Stats.Count(StatsAction.panic, (StatsProp.message, LastPanickMessage));
                break;
        }

        // If a restart may help, the message is meant for developers, so the player sees the body instead.
        string text = LastPanickSolution == PanicSolution.Restart ? LastPanickBody : LastPanickMessage;
        Show(popup, LastPanickHeader, LastPanickBody, text, LastPanickSolution);
    }

    private static bool IsShown(PanicPopup? popup) => popup?.SceneObject.ActiveSelf == true;

    private static void Show(PanicPopup popup, string header, string body, string message, PanicSolution solution)
    {
        popup.SceneObject.SetActive(true);
        popup.Show(header, body, message, solution);
        popup.SceneObject.MoveToFront();
    }
}

namespace Studio.Game;

/// <summary>Presents a one-time gift. It has no picture yet and closes at once, without the gift.</summary>
public static class SingleTimeGrantDialog
{
    private static readonly Logger _log = Logger.For(typeof(SingleTimeGrantDialog));

    /// <summary>Ends when the player has closed the dialog.</summary>
    public static Task<bool> Display(int entityTemplateId)
    {
        _log.Info($"The gift {entityTemplateId} can't be shown yet");
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { PopupClosed = new() { PopupName = nameof(SingleTimeGrantDialog) } }, delay: true);
        return Task.FromResult(true);
    }
}

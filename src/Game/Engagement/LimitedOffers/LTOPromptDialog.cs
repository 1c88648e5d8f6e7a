namespace Studio.Game;

/// <summary>Sells a running offer. It can't be opened yet.</summary>
public static class LTOPromptDialog
{
    private static readonly Logger _log = Logger.For(typeof(LTOPromptDialog));

    /// <summary>True when the player has bought.</summary>
    public static Task<bool> Display(int ltoEntityTemplateId)
    {
        _log.Info($"The offer {ltoEntityTemplateId} has no dialog yet");
        return Task.FromResult(false);
    }
}

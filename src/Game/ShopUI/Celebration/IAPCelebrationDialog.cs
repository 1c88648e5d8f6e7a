namespace Studio.Game;

/// <summary>Shows what the player has just got, one reward after the other. It has no picture yet and only logs.</summary>
public static class IAPCelebrationDialog
{
    private static readonly Logger _log = Logger.For(typeof(IAPCelebrationDialog));

    /// <summary>Ends when the player has closed it. What it shows must have been granted before.</summary>
    public static Task<bool> Display(IEnumerable<Grant> grants, bool isSystemDialog)
    {
        _log.Info($"{grants.Count()} grants can't be celebrated yet");
        return Task.FromResult(true);
    }

    /// <inheritdoc cref="Display(IEnumerable{Grant}, bool)"/>
    public static Task<bool> Display(int resourceEtid, int amount, bool isSystemDialog) =>
        Display([new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = resourceEtid, GrantAmount = amount }], isSystemDialog);
}

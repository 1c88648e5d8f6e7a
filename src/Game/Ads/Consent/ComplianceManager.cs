namespace Studio.Game;

/// <summary>Asks for consent where the law wants it. Consent is not asked for yet.</summary>
public sealed class ComplianceManager
{
    private static readonly Logger _log = Logger.For<ComplianceManager>();

    /// <summary>False when the game may not go on.</summary>
    public Task<bool> Init()
    {
        _log.Info("Consent is not asked for yet");
        return Task.FromResult(true);
    }

    /// <summary>Whether adverts may be loaded.</summary>
    public Task<bool> CanRequestAds() => Task.FromResult(true);

    /// <summary>Releases whoever waits for an answer.</summary>
    public void TearDown()
    {
    }
}

namespace Studio.Game;

/// <summary>Pays players through outside partners. Rewarded play is not connected yet.</summary>
public sealed class RewardedPlayManager
{
    private static readonly Logger _log = Logger.For<RewardedPlayManager>();

    /// <summary>False when the service did not answer.</summary>
    public Task<bool> Init(
        long appId, string gameSessionToken, string userSessionToken, string appVersion, string deviceId, string language, ITimeProvider time)
    {
        _log.Info("Rewarded play is not connected yet");
        return Task.FromResult(false);
    }
}

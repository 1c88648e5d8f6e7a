namespace Studio.Game;

/// <summary>Makes the short links that players share. Links are not made yet.</summary>
public sealed class LinkManager
{
    private static readonly Logger _log = Logger.For<LinkManager>();

    public void Init(
        long appId, string gameSessionToken, string userSessionToken, string appVersion, string deviceId, string language, ITimeProvider time) =>
        _log.Info("Links are not made yet");
}

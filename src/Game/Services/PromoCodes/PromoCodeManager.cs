namespace Studio.Game;

/// <summary>Redeems promotion codes. Promotion codes are not redeemed yet.</summary>
public sealed class PromoCodeManager
{
    private static readonly Logger _log = Logger.For<PromoCodeManager>();

    public void Init(long appId, string gameSessionToken, string userSessionToken, string appVersion, string deviceId) =>
        _log.Info("Promotion codes are not redeemed yet");
}

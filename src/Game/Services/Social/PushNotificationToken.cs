namespace Studio.Game;

/// <summary>The push token of a device.</summary>
/// <param name="Token">The token itself, which identifies the device for the sender of notifications.</param>
public sealed record PushNotificationToken(string IDFA, string Token, string Platform)
{
    private static readonly Logger _log = Logger.For<PushNotificationToken>();

    /// <summary>Returns null if the data is incomplete, and logs the reason.</summary>
    public static PushNotificationToken? Parse(Dictionary<string, object?> raw)
    {
        var token = new PushNotificationToken(raw.SafeGetString("IDFA"), raw.SafeGetString("Token"), raw.SafeGetString("Platform"));
        string? missing = token.Platform.Length == 0 ? "platform" : token.IDFA.Length == 0 ? "device ID" : token.Token.Length == 0 ? "token literal" : null;
        if (missing is null)
        {
            return token;
        }

        _log.Error($"Token was missing {missing}");
        return null;
    }
}

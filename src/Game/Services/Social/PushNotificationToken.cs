namespace Studio.Game;

/// <summary>The address of a device that notifications go to.</summary>
/// <param name="Token">What the notifications' sender knows the device by.</param>
public sealed record PushNotificationToken(string IDFA, string Token, string Platform)
{
    private static readonly Logger _log = Logger.For<PushNotificationToken>();

    /// <summary>Gives null, and says why, for what reaches no device.</summary>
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

namespace Studio.Game;

/// <summary>What tells the services who asks: the app, its device, and the tokens of the player's session.</summary>
public sealed record ServiceSender(long AppId, string? GameSessionToken, string? UserSessionToken, string AppVersion, string DeviceId)
{
    /// <summary>Begins a request's body; the services that speak to players want their language, the others the device's model.</summary>
    public Dictionary<string, object?> ToArguments(string? language = null)
    {
        var arguments = new Dictionary<string, object?>
        {
            ["DeviceId"] = DeviceId,
            ["Platform"] = ServiceClient.Platform,
            ["AppId"] = AppId,
            ["GameSessionToken"] = GameSessionToken,
            ["UserSessionToken"] = UserSessionToken,
            ["AppVersion"] = AppVersion,
        };
        arguments.Add(language is null ? "DeviceModel" : "Language", language ?? GameApp.Current.Device.Model);
        return arguments;
    }
}

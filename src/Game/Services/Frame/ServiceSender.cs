namespace Studio.Game;

/// <summary>Identifies the sender of a request: the app, the device, and the tokens of the player's session.</summary>
public sealed record ServiceSender(long AppId, string? GameSessionToken, string? UserSessionToken, string AppVersion, string DeviceId)
{
    /// <summary>
    /// Returns the first arguments of a request. Services that send texts to players need their language; the others get the device's model.
    /// </summary>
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

namespace Studio.Game;

/// <summary>Creates the short links that players share, and resolves them.</summary>
public sealed class LinkManager
{
    private ServiceClient _client = ServiceClient.None;

    public void Init(
        long appId, string gameSessionToken, string userSessionToken, string appVersion, string deviceId, string language, ITimeProvider time) =>
        _client = new("Links", new ServiceSender(appId, gameSessionToken, userSessionToken, appVersion, deviceId).ToArguments(language), isSigned: true);

    /// <summary>Returns null if the link can't be created.</summary>
    /// <param name="url">The target of the link: an address or, for an app link, the data that is passed to the game.</param>
    /// <param name="isAppLink">Whether the link opens the game.</param>
    public Task<StructuredLink?> CreateLink(string url, bool isAppLink) => Ask("Create", new() { ["URL"] = url, ["IsAppLink"] = isAppLink });

    /// <summary>Returns the target of a link that somebody has opened, or null if it has expired.</summary>
    public Task<StructuredLink?> ClickLink(string uniqueId) => Ask("Click", new() { ["UniqueId"] = uniqueId });

    /// <summary>Reports that the player has sent a link to somebody.</summary>
    public async Task<bool> LogSend(string uniqueId, string source) => (await _client.Post(new ServiceCommand<LinkReply>("Link")
    {
        Query = new() { ["LinkAction"] = "LogSend" },
        Arguments = new() { ["UniqueId"] = uniqueId, ["Source"] = source },
    })).Successful;

    private async Task<StructuredLink?> Ask(string action, Dictionary<string, object?> arguments) => (await _client.Post(new ServiceCommand<LinkReply>("Link")
    {
        Query = new() { ["LinkAction"] = action },
        Arguments = arguments,
        Read = (reply, json) => reply.Link = !reply.Successful ? null : StructuredLink.Parse(json.SafeGetDict("StructuredLink") ?? throw new FormatException("StructuredLink")),
    })).Link;
}

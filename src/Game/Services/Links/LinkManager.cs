namespace Studio.Game;

/// <summary>Makes the short links that players share, and finds out what such a link stands for.</summary>
public sealed class LinkManager
{
    private ServiceClient _client = ServiceClient.None;

    public void Init(
        long appId, string gameSessionToken, string userSessionToken, string appVersion, string deviceId, string language, ITimeProvider time) =>
        _client = new("Links", new ServiceSender(appId, gameSessionToken, userSessionToken, appVersion, deviceId).ToArguments(language), isSigned: true);

    /// <summary>Gives null when there is no new link.</summary>
    /// <param name="url">What the link shall stand for: an address or, for an app link, what a game that is opened by it is told.</param>
    /// <param name="isAppLink">It opens the game.</param>
    public Task<StructuredLink?> CreateLink(string url, bool isAppLink) => Ask("Create", new() { ["URL"] = url, ["IsAppLink"] = isAppLink });

    /// <summary>Finds out what a link stands for that somebody has followed; null for one that is over.</summary>
    public Task<StructuredLink?> ClickLink(string uniqueId) => Ask("Click", new() { ["UniqueId"] = uniqueId });

    /// <summary>Notes that the player has sent a link to somebody.</summary>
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

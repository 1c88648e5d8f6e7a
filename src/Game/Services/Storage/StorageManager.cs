namespace Studio.Game;

/// <summary>
/// Provides access to the player's files in the cloud. Only one device at a time may save: starting the game on another device ends the session of
/// this one.
/// </summary>
public sealed class StorageManager
{
    private static readonly Logger _log = Logger.For<StorageManager>();
    private ServiceClient _client = ServiceClient.None;
    private string _appVersion = "";
    private string _storageSessionValue = "";

    /// <summary>Raised when another device has taken over the session.</summary>
    public event Action? OnStorageSessionInvalidated;

    /// <summary>Null before <see cref="InitializeSaveStateManager"/>.</summary>
    public SaveStateManager? SaveStateManager { get; private set; }

    /// <summary>Connects to the storage service. Returns false if no session can be created.</summary>
    public async Task<bool> Init(long appId, string? gameSessionToken, string? userSessionToken, string appVersion, string deviceId, bool useStorageSession)
    {
        _appVersion = appVersion;
        _client = new("Storage", new ServiceSender(appId, gameSessionToken, userSessionToken, appVersion, deviceId).ToArguments(), outlivesRestart: true);
        return !useStorageSession || await CreateStorageSession();
    }

    /// <summary>Creates the manager of the cloud saves. Returns false if it didn't get its URLs.</summary>
    public Task<bool> InitializeSaveStateManager(ITimeProvider timeProvider, IReadOnlyList<string> blobNames)
    {
        SaveStateManager = new SaveStateManager(this, _appVersion, timeProvider);
        return SaveStateManager.Init(blobNames);
    }

    public Task<TReply> PostCommand<TReply>(ServiceCommand<TReply> command) where TReply : ServiceReply, new() => _client.Post(command);

    /// <summary>Returns true if this device may still save, or null if the service doesn't answer.</summary>
    public async Task<bool?> ValidateSession()
    {
        if (_storageSessionValue.Length == 0)
        {
            return true;
        }

        var reply = await PostCommand(SessionCommand(new() { ["ShouldCreate"] = false, ["SessionId"] = _storageSessionValue }));
        if (reply is { Successful: true, IsValid: false })
        {
            _log.Error("Storage session became invalid!");
            OnStorageSessionInvalidated?.Invoke();
        }

        return reply.Successful ? reply.IsValid : null;
    }

    public async Task<SignedUrlsReply> GetSignedUrls(IReadOnlyCollection<DesiredUrl> urls)
    {
        var reply = await PostCommand(new ServiceCommand<SignedUrlsReply>("GenerateSignedUrl")
        {
            Arguments = new() { ["RequestedUrls"] = urls.Select(url => url.ToJsonDictionary()) },
            Read = (reply, json) => reply.StorageUrls = ReadUrls(urls, json.SafeGetDict("Urls")),
        });
        if (reply.Successful && reply.StorageUrls.Count < urls.Count)
        {
            _log.Error($"Missing one or more signed urls. Requested {urls.Count} but only got {reply.StorageUrls.Count}");
            return new() { ErrorCode = SignedUrlsReply.MissingSignedUrl };
        }

        return reply;
    }

    /// <summary>Returns null if the URL isn't available.</summary>
    public async Task<StorageUrl?> GetSignedUrl(DesiredUrl url) => (await GetSignedUrls([url])).StorageUrls.GetValueOrDefault(url);

    private static ServiceCommand<StorageSessionReply> SessionCommand(Dictionary<string, object?> arguments) => new("StorageSession")
    {
        Arguments = arguments,
        Read = (reply, json) =>
        {
            reply.SessionId = json.SafeGetString("SessionId");
            reply.IsValid = json.SafeGetBool("SessionValid");
        },
    };

    private static Dictionary<DesiredUrl, StorageUrl> ReadUrls(IReadOnlyCollection<DesiredUrl> wanted, Dictionary<string, object?>? json)
    {
        var urls = (json?.Values ?? Enumerable.Empty<object?>())
            .Select(url => StorageUrl.Parse(url as Dictionary<string, object?>, requireRequestId: true) ?? throw new FormatException("a signed address"))
            .ToLookup(url => url.UrlRequestId);
        return wanted.Where(url => urls.Contains(url.UrlRequestId)).ToDictionary(url => url, url => urls[url.UrlRequestId].Last());
    }

    private async Task<bool> CreateStorageSession()
    {
        var reply = await PostCommand(SessionCommand(new() { ["ShouldCreate"] = true }));
        if (!reply.Successful)
        {
            _log.Error($"Failed to create a storage session {reply.ErrorCode}");
            return false;
        }

        _storageSessionValue = reply.SessionId;
        return true;
    }
}

namespace Studio.Game;

/// <summary>
/// Sends all HTTP requests of the game. A failed request doesn't throw, but returns a response without success. On request, the manager retries up to
/// three times, with a short delay before each.
/// </summary>
public sealed partial class HttpRequestManager(HttpMessageHandler? handler = null)
{
    private const int RetryLimit = 3;
    private const int RetryBackoffMilliseconds = 200;
    private const int MaxLoggedText = 500;
    private static readonly Logger _log = Logger.For<HttpRequestManager>();
    private readonly HttpMessageInvoker _client = new(handler ?? new SocketsHttpHandler { UseCookies = false });

    /// <summary>The number of the last request. It lets the services tell a retry from a new request with the same content.</summary>
    private long _lastBust;

    /// <summary>A request is cancelled if no data is transferred for this long, since a connection can break without an error.</summary>
    public TimeSpan LongestSilence { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>Measures <see cref="LongestSilence"/>.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>
    /// Sends a GET, or a POST or PUT if there is a body. With <paramref name="fourOhThreeIsFine"/> status 403 counts as success, because the storage
    /// returns it for a blob that was never written.
    /// </summary>
    public async Task<HttpResponse> Get(
        string url,
        IEnumerable<KeyValuePair<string, string>>? queryParams = null,
        bool cacheBust = false,
        IEnumerable<KeyValuePair<string, string>>? headers = null,
        bool retry = false,
        string? postBody = "",
        byte[]? postBytes = null,
        bool binaryResponse = false,
        bool put = false,
        bool fourOhThreeIsFine = false,
        bool hasBakedQueryString = false)
    {
        long? bust = cacheBust ? _lastBust = Math.Max(_lastBust + 1, GameApp.Current.Clock.UtcNow.Ticks) : null;
        string finalUrl = HttpUrl.Build(url, queryParams, bust, hasBakedQueryString);
        var response = await Try();
        if (!retry || response.Success)
        {
            return response;
        }

        // The query of the given URL may contain the signature that grants access to the player's save, so it must not be logged.
        string loggedUrl = HttpUrl.Build(url.Split('?')[0], queryParams, bust);
        for (int i = 0; i < RetryLimit && !response.Success; i++)
        {
            await GameApp.Current.Waits.Lasting.Milliseconds(RetryBackoffMilliseconds);
            _log.Warn($"Retrying {loggedUrl} - {i} {response.StatusCode} - {Start(response.RawText)}");
            response = await Try();
        }

        if (!response.Success)
        {
            _log.Error($"Failed to load {loggedUrl} after {RetryLimit} attempts: {response.StatusCode} - {Start(response.RawText)}");
        }

        return response;

        async Task<HttpResponse> Try()
        {
            using var request = MakeRequest(finalUrl, headers, postBody, postBytes, put);
            var answer = await Send(request, binaryResponse);
            answer.Success |= fourOhThreeIsFine && answer.StatusCode == 403;
            return answer;
        }
    }

    /// <summary>Shortens a response for the log, since it can be a whole web page.</summary>
    private static string Start(string? text) => StringUtils.TruncateString(text ?? "", MaxLoggedText, "...");

    public Task<HttpResponse> Post(
        string url,
        string postBody,
        IEnumerable<KeyValuePair<string, string>>? queryParams = null,
        bool cacheBust = false,
        IEnumerable<KeyValuePair<string, string>>? headers = null,
        bool retry = false,
        bool binaryResponse = false) =>
        Get(url, queryParams, cacheBust, headers, retry, postBody, null, binaryResponse);

    public Task<HttpResponse> Post(
        string url,
        byte[] postBody,
        IEnumerable<KeyValuePair<string, string>>? queryParams = null,
        bool cacheBust = false,
        IEnumerable<KeyValuePair<string, string>>? headers = null,
        bool retry = false,
        bool binaryResponse = false) =>
        Get(url, queryParams, cacheBust, headers, retry, null, postBody, binaryResponse);

    public Task<HttpResponse> Put(
        string url,
        byte[]? postBody,
        IEnumerable<KeyValuePair<string, string>>? queryParams = null,
        bool cacheBust = false,
        IEnumerable<KeyValuePair<string, string>>? headers = null,
        bool retry = false,
        bool binaryResponse = false) =>
        Get(url, queryParams, cacheBust, headers, retry, null, postBody, binaryResponse, put: true);

    /// <summary>Sends the request that a signed URL permits. URLs for posting are used with a PUT.</summary>
    public Task<HttpResponse> Execute(StorageUrl url, byte[]? data = null) => url.Action switch
    {
        SignedUrlAction.Get => Get(url.FullUrl, headers: url.MetaData, retry: true),
        SignedUrlAction.Post => Put(url.FullUrl, data, headers: url.MetaData, retry: true),
        _ => Task.FromException<HttpResponse>(new NotSupportedException("Unsupported signed url action " + url.Action)),
    };
}

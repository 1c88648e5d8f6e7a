namespace Studio.Game;

/// <summary>
/// The game's one way to the web. A failed request is no exception but a response without success; when asked to, the
/// manager tries three times more, with a short wait before each.
/// </summary>
public sealed partial class HttpRequestManager(HttpMessageHandler? handler = null)
{
    private const int RetryLimit = 3;
    private const int RetryBackoffMilliseconds = 200;
    private const int MaxLoggedText = 500;
    private static readonly Logger _log = Logger.For<HttpRequestManager>();
    private readonly HttpMessageInvoker _client = new(handler ?? new SocketsHttpHandler { UseCookies = false });

    /// <summary>The last request's number, by which the services tell a repeated request from another one like it.</summary>
    private long _lastBust;

    /// <summary>A service that says nothing for so long is given up: a connection can break without a word.</summary>
    public TimeSpan LongestSilence { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>
    /// Asks with a GET, or sends what body there is with a POST or PUT. With <paramref name="fourOhThreeIsFine"/> status 403
    /// counts as success: the storage answers so for a blob that was never written.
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

        // A query that came with the address can be the signature that opens a player's save, so it stays out of the log.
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

    /// <summary>An answer can be a whole page.</summary>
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

    /// <summary>Uses a signed address for what it allows; one for posting is written with a PUT.</summary>
    public Task<HttpResponse> Execute(StorageUrl url, byte[]? data = null) => url.Action switch
    {
        SignedUrlAction.Get => Get(url.FullUrl, headers: url.MetaData, retry: true),
        SignedUrlAction.Post => Put(url.FullUrl, data, headers: url.MetaData, retry: true),
        _ => Task.FromException<HttpResponse>(new NotSupportedException("Unsupported signed url action " + url.Action)),
    };
}

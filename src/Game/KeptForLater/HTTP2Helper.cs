using System.Net;

namespace Studio.Game;

/// <summary>Reads signed URLs over HTTP/2. It has no query parameters, retries or text responses.</summary>
public static class HTTP2Helper
{
    private static readonly Logger _log = Logger.For(typeof(HTTP2Helper));

    /// <summary>Any status from 200 to 299 counts as success, and so does 304. Throws if there is no answer.</summary>
    public static async Task<HttpResponse> Get(string url, IEnumerable<KeyValuePair<string, string>>? headers = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, url) { Version = HttpVersion.Version20 };
        foreach (var (key, value) in headers ?? [])
        {
            request.Headers.TryAddWithoutValidation(key, value);
        }

        using var answer = await ServiceLocator.Requests.SendRaw(request);
        return new HttpResponse
        {
            Bytes = await answer.Content.ReadAsByteArrayAsync(),
            StatusCode = (int)answer.StatusCode,
            Success = answer.IsSuccessStatusCode || answer.StatusCode == HttpStatusCode.NotModified,
        };
    }

    /// <summary>Returns null if the URL isn't for reading.</summary>
    public static async Task<HttpResponse?> Execute(StorageUrl url)
    {
        if (url.Action == SignedUrlAction.Get)
        {
            return await Get(url.FullUrl, url.MetaData);
        }

        _log.Error($"Unsupported HTTP2 Action {url.Action}");
        return null;
    }
}

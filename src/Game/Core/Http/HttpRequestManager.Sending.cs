/*
 * Carries out one HTTP attempt and turns its outcome into an HttpResponse. Get calls MakeRequest
 * and Send anew for each try, because it disposes the request afterwards. Send passes the message
 * on through SendRaw, then ReadBody collects the body and ParseResponse builds the result. One
 * cancellation source spans the whole attempt, and progress in either direction restarts its
 * countdown.
 */
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Studio.Game;

public sealed partial class HttpRequestManager
{
    /// <summary>Sends a request without retries. Throws if no response arrives.</summary>
    internal Task<HttpResponseMessage> SendRaw(HttpRequestMessage request, CancellationToken end = default) => _client.SendAsync(request, end);

    private static HttpRequestMessage MakeRequest(
        string url, IEnumerable<KeyValuePair<string, string>>? headers, string? postBody, byte[]? postBytes, bool put)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, url);
        // Bytes win over text. An empty array still gives the request a body of length 0, whereas
        // a null or empty string leaves it a GET.
        if (postBytes is not null)
        {
            request.Method = put ? HttpMethod.Put : HttpMethod.Post;
            request.Content = new UploadContent(postBytes) { Headers = { { "Content-Type", "application/binary" } } };
        }
        else if (!string.IsNullOrEmpty(postBody))
        {
            request.Method = HttpMethod.Post;
            request.Content = new UploadContent(Encoding.UTF8.GetBytes(postBody)) { Headers = { { "Content-Type", "application/json" } } };
        }

        foreach (var (key, value) in headers ?? [])
        {
            // Request headers refuse content headers such as Content-Type, so those go to the
            // body. Removing the default first makes the caller's value replace it instead of
            // adding a second one. Without a body they are dropped.
            if (!request.Headers.TryAddWithoutValidation(key, value) && request.Content is not null)
            {
                request.Content.Headers.Remove(key);
                request.Content.Headers.TryAddWithoutValidation(key, value);
            }
        }

        return request;
    }

    private async Task<HttpResponse> Send(HttpRequestMessage request, bool isBinaryResponse)
    {
        string url = request.RequestUri!.OriginalString;
        // The countdown starts before connecting, so it also covers the wait for the response
        // headers.
        using var silence = new CancellationTokenSource(LongestSilence, Time);
        if (request.Content is UploadContent upload)
        {
            upload.PartSent = () => silence.CancelAfter(LongestSilence);
        }

        try
        {
            using var answer = await SendRaw(request, silence.Token);
            return ParseResponse(answer, await ReadBody(answer, silence), url, isBinaryResponse);
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException)
        {
            // StatusCode stays 0 and Success false, so Get can retry this like any other failure.
            return new HttpResponse
            {
                Url = url,
                Error = e.Message,
                IsCertificateExpired = e.InnerException is AuthenticationException && e.InnerException.Message.Contains(nameof(X509ChainStatusFlags.NotTimeValid), StringComparison.Ordinal),
            };
        }
    }

    /// <summary>Resets the timeout whenever data arrives, so a long download isn't cancelled while it makes progress.</summary>
    private async Task<byte[]> ReadBody(HttpResponseMessage answer, CancellationTokenSource silence)
    {
        using var body = await answer.Content.ReadAsStreamAsync(silence.Token);
        using var bytes = new MemoryStream();
        byte[] part = new byte[1 << 14];
        // A read of 0 bytes marks the end. CancelAfter replaces the old deadline: with a limit of
        // 15 seconds, data arriving at second 10 moves it to second 25.
        while (await body.ReadAsync(part, silence.Token) is > 0 and var count)
        {
            bytes.Write(part, 0, count);
            silence.CancelAfter(LongestSilence);
        }

        return bytes.ToArray();
    }

    private static HttpResponse ParseResponse(HttpResponseMessage answer, byte[] bytes, string url, bool isBinaryResponse)
    {
        int status = (int)answer.StatusCode;
        // Success needs 200 or 204, but an error text needs 400 or more, so a 302 has neither.
        var response = new HttpResponse
        {
            Url = url,
            StatusCode = status,
            Success = status is 200 or 204,
            Error = status < 400 ? null : $"HTTP/{answer.Version} {status} {answer.ReasonPhrase}",
            Bytes = bytes,
            RawText = isBinaryResponse ? null : Encoding.UTF8.GetString(bytes),
        };
        // .NET keeps the headers that describe the body apart from the others, so both sets are
        // merged here.
        foreach (var (key, values) in answer.Headers.Concat(answer.Content.Headers))
        {
            response.ResponseHeaders[key] = string.Join(", ", values);
        }

        return response;
    }
}

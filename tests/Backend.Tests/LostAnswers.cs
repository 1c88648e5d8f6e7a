using System.Collections.Concurrent;

namespace Studio.Backend.Tests;

/// <summary>A connection on which the first answer to each request gets lost, after the services have done what they were asked.</summary>
internal sealed class LostAnswers() : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
{
    private readonly ConcurrentDictionary<string, bool> _lost = [];

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var answer = await base.SendAsync(request, cancellationToken);
        if (_lost.TryAdd(request.Method + request.RequestUri!.OriginalString, true))
        {
            answer.Dispose();
            throw new HttpRequestException("The answer got lost");
        }

        return answer;
    }
}

using System.Collections.Concurrent;

namespace Studio.Backend.Tests;

/// <summary>A connection that loses the first response to each request, after the services have handled it.</summary>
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

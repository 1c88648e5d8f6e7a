namespace Studio.Backend.Tests;

/// <summary>
/// A connection that holds back a response until <see cref="Release"/> is called: the first one to a request whose address contains the given word.
/// </summary>
internal sealed class LateAnswer(string word) : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
{
    private readonly TaskCompletionSource _underWay = new();
    private readonly TaskCompletionSource _released = new();

    /// <summary>The number of such requests.</summary>
    public int Count { get; private set; }

    /// <summary>Completes when the services have handled the request.</summary>
    public Task IsUnderWay => _underWay.Task;

    public void Release() => _released.SetResult();

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var answer = await base.SendAsync(request, cancellationToken);
        if (request.RequestUri!.Query.Contains(word, StringComparison.Ordinal))
        {
            Count++;
            if (_underWay.TrySetResult())
            {
                await _released.Task;
            }
        }

        return answer;
    }
}

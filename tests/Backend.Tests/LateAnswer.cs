namespace Studio.Backend.Tests;

/// <summary>A connection on which the first answer to a request with some word in its address waits until it is released.</summary>
internal sealed class LateAnswer(string word) : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
{
    private readonly TaskCompletionSource _underWay = new();
    private readonly TaskCompletionSource _released = new();

    /// <summary>How many such requests there were.</summary>
    public int Count { get; private set; }

    /// <summary>The services have done what they were asked.</summary>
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

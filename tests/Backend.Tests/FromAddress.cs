namespace Studio.Backend.Tests;

/// <summary>A connection that seems to come from another network address, as reported by a known proxy.</summary>
internal sealed class FromAddress(string address) : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
{
    public const string KnownProxy = "--KnownProxies=127.0.0.1";

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        request.Headers.Add("X-Forwarded-For", address);
        return base.SendAsync(request, cancellationToken);
    }
}

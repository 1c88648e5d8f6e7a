using System.Net;
using Microsoft.AspNetCore.HttpOverrides;

namespace Studio.Backend;

/// <summary>
/// Determines the address at which games reach the services: the setting "PublicAddress" or, without it, the address that the request was sent to.
/// Forwarding headers are only trusted from proxies in the setting "KnownProxies".
/// </summary>
internal sealed class PublicAddress(IConfiguration configuration)
{
    /// <summary>The value of the setting, or null.</summary>
    public string? Configured { get; } = configuration["PublicAddress"]?.TrimEnd('/');

    public string Of(HttpRequest request) => Configured is { Length: > 0 } configured ? configured : $"{request.Scheme}://{request.Host}";

    /// <summary>Trusts the forwarding headers of known proxies, which are given as comma-separated addresses or networks.</summary>
    public static void UseKnownProxies(WebApplication app)
    {
        string[] proxies = (app.Configuration["KnownProxies"] ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (proxies.Length > 0)
        {
            app.UseForwardedHeaders(ReadProxies(proxies));
        }

        WarnOfUnknownProxy(app);
    }

    private static ForwardedHeadersOptions ReadProxies(string[] proxies)
    {
        var options = new ForwardedHeadersOptions
        {
            ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto | ForwardedHeaders.XForwardedHost,
        };
        options.KnownProxies.Clear();
        options.KnownIPNetworks.Clear();
        foreach (string proxy in proxies)
        {
            if (proxy.Contains('/'))
            {
                options.KnownIPNetworks.Add(System.Net.IPNetwork.Parse(proxy));
            }
            else
            {
                options.KnownProxies.Add(IPAddress.Parse(proxy));
            }
        }

        return options;
    }

    /// <summary>All players behind an unknown proxy share the limits of a single address, which isn't noticed until there are many players.</summary>
    private static void WarnOfUnknownProxy(WebApplication app)
    {
        int isLogged = 0;
        app.Use((context, next) =>
        {
            // Headers from a known proxy have been moved to the "X-Original" ones by now.
            var headers = context.Request.Headers;
            if (headers.ContainsKey(ForwardedHeadersDefaults.XForwardedForHeaderName) && !headers.ContainsKey(ForwardedHeadersDefaults.XOriginalForHeaderName)
                && Interlocked.Exchange(ref isLogged, 1) == 0)
            {
                app.Logger.LogWarning(
                    "Requests are forwarded by {Address}, which isn't in the setting KnownProxies. If this is your proxy, add it there: until then, all players behind it share the limits of a single household",
                    context.Connection.RemoteIpAddress);
            }

            return next(context);
        });
    }
}

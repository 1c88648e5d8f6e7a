using System.Net;
using Microsoft.AspNetCore.HttpOverrides;

namespace Studio.Backend;

/// <summary>
/// Tells where games find the services: at the setting "PublicAddress" or, without one, where the request came to. What a proxy says
/// of a request counts when the setting "KnownProxies" names it.
/// </summary>
internal sealed class PublicAddress(IConfiguration configuration)
{
    /// <summary>The setting; null without one.</summary>
    public string? Configured { get; } = configuration["PublicAddress"]?.TrimEnd('/');

    public string Of(HttpRequest request) => Configured is { Length: > 0 } configured ? configured : $"{request.Scheme}://{request.Host}";

    /// <summary>Believes the proxies that are known, by their addresses or networks with commas between them.</summary>
    public static void UseKnownProxies(WebApplication app)
    {
        string[] proxies = (app.Configuration["KnownProxies"] ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (proxies.Length == 0)
        {
            WarnOfProxy(app);
            return;
        }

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

        app.UseForwardedHeaders(options);
    }

    /// <summary>Behind a proxy that nobody has named all players together may do what one home may, which shows only when there are many.</summary>
    private static void WarnOfProxy(WebApplication app)
    {
        int isTold = 0;
        app.Use((context, next) =>
        {
            if (context.Request.Headers.ContainsKey(ForwardedHeadersDefaults.XForwardedForHeaderName) && Interlocked.Exchange(ref isTold, 1) == 0)
            {
                app.Logger.LogWarning(
                    "Requests come through a proxy, {Address}. Name it in the setting KnownProxies, or all its players share the limits of one home",
                    context.Connection.RemoteIpAddress);
            }

            return next(context);
        });
    }
}

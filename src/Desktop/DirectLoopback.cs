using System.Net;

namespace Studio.Desktop;

/// <summary>Uses the system's proxy, except for addresses on this machine: a proxy can't reach the services that run next to the game.</summary>
internal sealed class DirectLoopback(IWebProxy system) : IWebProxy
{
    public ICredentials? Credentials { get => system.Credentials; set => system.Credentials = value; }

    public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : system.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
}

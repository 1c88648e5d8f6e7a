using System.Net;

namespace Studio.Desktop;

/// <summary>The system's proxy for all but this machine: no proxy finds the services that run beside the game.</summary>
internal sealed class DirectLoopback(IWebProxy system) : IWebProxy
{
    public ICredentials? Credentials { get => system.Credentials; set => system.Credentials = value; }

    public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : system.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
}

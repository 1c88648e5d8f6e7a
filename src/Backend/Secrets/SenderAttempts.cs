using System.Net;
using System.Net.Sockets;

namespace Studio.Backend;

/// <summary>Lets everybody behind a network address try something a few times at once, and then once in a while.</summary>
internal sealed class SenderAttempts(int atOnce, TimeSpan interval, TimeProvider time)
{
    /// <summary>How many homes' attempts a larger IPv6 network has: some customers get one of their own, others share it.</summary>
    public const int HomesInNetwork = 4;
    private const int HomeBytes = 7;
    private const int NetworkBytes = 6;
    private readonly Attempts _homes = new(atOnce, interval, time);
    private readonly Attempts _networks = new(atOnce * HomesInNetwork, interval / HomesInNetwork, time);

    /// <summary>The name under which the tries of a network address are counted. A home with IPv6 has all addresses that begin alike.</summary>
    public static string NameOf(IPAddress? sender) => NameOf(sender, HomeBytes);

    /// <summary>The groups to which a network address belongs, with the number of homes that each stands for.</summary>
    public static IEnumerable<(string Name, int Homes)> NamesOf(IPAddress? sender) =>
        HasNetwork(sender) ? [(NameOf(sender, HomeBytes), 1), (NameOf(sender, NetworkBytes), HomesInNetwork)] : [(NameOf(sender), 1)];

    /// <summary>Takes some of the sender's attempts, or gives false when there are fewer.</summary>
    /// <param name="what">What is tried, where each has attempts of its own.</param>
    public bool Take(IPAddress? sender, string what = "", int count = 1) =>
        Take(new Home(Name(sender, HomeBytes, what), HasNetwork(sender) ? Name(sender, NetworkBytes, what) : ""), count);

    /// <summary>The same for a home that is known by its names alone.</summary>
    public bool Take(Home home, int count = 1)
    {
        if (!_homes.Take(home.Name, count))
        {
            return false;
        }

        if (home.Network.Length == 0 || _networks.Take(home.Network, count))
        {
            return true;
        }

        _homes.GiveBack(home.Name, count);
        return false;
    }

    /// <summary>Whether the sender has so many attempts.</summary>
    public bool Has(IPAddress? sender, int count) =>
        _homes.Has(Name(sender, HomeBytes, ""), count) && (!HasNetwork(sender) || _networks.Has(Name(sender, NetworkBytes, ""), count));

    /// <summary>Takes back a try that turned out to be none.</summary>
    public void GiveBack(IPAddress? sender, string what = "") =>
        GiveBack(new Home(Name(sender, HomeBytes, what), HasNetwork(sender) ? Name(sender, NetworkBytes, what) : ""));

    public void GiveBack(Home home)
    {
        _homes.GiveBack(home.Name);
        _networks.GiveBack(home.Network);
    }

    private static string Name(IPAddress? sender, int bytes, string what) => NameOf(sender, bytes) + " " + what;

    private static string NameOf(IPAddress? sender, int bytes) => sender switch
    {
        null => "",
        { IsIPv4MappedToIPv6: true } => sender.MapToIPv4().ToString(),
        { AddressFamily: AddressFamily.InterNetworkV6 } => Convert.ToHexString(sender.GetAddressBytes().AsSpan(0, bytes)),
        _ => sender.ToString(),
    };

    private static bool HasNetwork(IPAddress? sender) => sender is { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false };
}

using System.Net;
using System.Net.Sockets;

namespace Studio.Backend;

/// <summary>A rate limit for each network address, which all players behind it share.</summary>
internal sealed class SenderAttempts(int atOnce, TimeSpan interval, TimeProvider time)
{
    /// <summary>
    /// How many homes' attempts a larger IPv6 network gets: some providers give each customer a whole one, others share one between several
    /// customers.
    /// </summary>
    public const int HomesInNetwork = 4;
    private const int HomeBytes = 7;
    private const int NetworkBytes = 6;
    private readonly Attempts _homes = new(atOnce, interval, time);
    private readonly Attempts _networks = new(atOnce * HomesInNetwork, interval / HomesInNetwork, time);

    /// <summary>
    /// Returns the name under which the attempts of a network address are counted. All IPv6 addresses of a home begin with the same bytes.
    /// </summary>
    public static string NameOf(IPAddress? sender) => NameOf(sender, HomeBytes);

    /// <summary>Returns the groups to which a network address belongs, with the number of homes for which each group counts.</summary>
    public static IEnumerable<(string Name, int Homes)> NamesOf(IPAddress? sender) =>
        HasNetwork(sender) ? [(NameOf(sender, HomeBytes), 1), (NameOf(sender, NetworkBytes), HomesInNetwork)] : [(NameOf(sender), 1)];

    /// <summary>Uses some attempts of the sender. Returns false, without using any, if there aren't enough.</summary>
    /// <param name="what">Distinguishes separate limits, such as one for each email address.</param>
    public bool Take(IPAddress? sender, string what = "", int count = 1) =>
        Take(new Home(Name(sender, HomeBytes, what), HasNetwork(sender) ? Name(sender, NetworkBytes, what) : ""), count);

    /// <summary>Uses some attempts of a home whose network address isn't known any more.</summary>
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

    /// <summary>Returns true if the sender has at least this many attempts left.</summary>
    public bool Has(IPAddress? sender, int count) =>
        _homes.Has(Name(sender, HomeBytes, ""), count) && (!HasNetwork(sender) || _networks.Has(Name(sender, NetworkBytes, ""), count));

    /// <summary>Gives an attempt back, for example because a password was right.</summary>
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

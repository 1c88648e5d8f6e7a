using System.Net;
using System.Net.Sockets;

namespace Studio.Backend;

/// <summary>Lets everybody try something a few times at once, and then once in a while.</summary>
internal sealed class Attempts(int atOnce, TimeSpan interval, TimeProvider time)
{
    private const int MaxKept = 100_000;
    private readonly Lock _lock = new();

    /// <summary>When each sender has all attempts again.</summary>
    private readonly Dictionary<string, DateTimeOffset> _fresh = [];

    /// <summary>The name under which tries of a network address are counted. A customer with one IPv6 address has all that begin like it.</summary>
    public static string NameOf(IPAddress? sender) => sender switch
    {
        null => "",
        { IsIPv4MappedToIPv6: true } => sender.MapToIPv4().ToString(),
        { AddressFamily: AddressFamily.InterNetworkV6 } => Convert.ToHexString(sender.GetAddressBytes().AsSpan(0, 8)),
        _ => sender.ToString(),
    };

    /// <summary>Takes some of somebody's attempts, or gives false when there are fewer.</summary>
    public bool Take(string who, int count = 1)
    {
        var now = time.GetUtcNow();
        lock (_lock)
        {
            // What lies further ahead than all attempts together comes from a clock that was wrong.
            var fresh = _fresh.GetValueOrDefault(who, now) is var last && last > now && last <= now + (interval * atOnce) ? last : now;
            if (fresh + (interval * count) > now + (interval * atOnce))
            {
                return false;
            }

            if (_fresh.Count >= MaxKept)
            {
                Forget(now);
            }

            _fresh[who] = fresh + (interval * count);
            return true;
        }
    }

    /// <summary>Takes back a try that turned out not to be a guess.</summary>
    public void GiveBack(string who)
    {
        lock (_lock)
        {
            if (_fresh.TryGetValue(who, out var fresh))
            {
                _fresh[who] = fresh - interval;
            }
        }
    }

    /// <summary>Forgets the senders who have all attempts again or, if there are none, all of them.</summary>
    private void Forget(DateTimeOffset now)
    {
        foreach (string who in _fresh.Where(item => item.Value <= now).Select(item => item.Key).ToList())
        {
            _fresh.Remove(who);
        }

        if (_fresh.Count >= MaxKept)
        {
            _fresh.Clear();
        }
    }
}

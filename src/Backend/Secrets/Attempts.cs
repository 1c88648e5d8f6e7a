namespace Studio.Backend;

/// <summary>A rate limit: everyone can do something a few times at once, and then once per interval.</summary>
internal sealed class Attempts(int atOnce, TimeSpan interval, TimeProvider time)
{
    private const int MaxKept = 100_000;
    private readonly Lock _lock = new();

    /// <summary>When each sender has all attempts again.</summary>
    private readonly Dictionary<string, DateTimeOffset> _fresh = [];

    /// <summary>Uses some attempts. Returns false, without using any, if there aren't enough.</summary>
    public bool Take(string who, int count = 1)
    {
        var now = time.GetUtcNow();
        lock (_lock)
        {
            var fresh = GetFresh(who, now);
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

    /// <summary>Returns true if the sender has at least this many attempts left.</summary>
    public bool Has(string who, int count)
    {
        var now = time.GetUtcNow();
        lock (_lock)
        {
            return GetFresh(who, now) + (interval * count) <= now + (interval * atOnce);
        }
    }

    /// <summary>Gives attempts back, for example because a password was right.</summary>
    public void GiveBack(string who, int count = 1)
    {
        lock (_lock)
        {
            if (_fresh.TryGetValue(who, out var fresh))
            {
                _fresh[who] = fresh - (interval * count);
            }
        }
    }

    /// <summary>
    /// Returns when the sender has all attempts again. A time that is further ahead than possible comes from a wrong clock, and is ignored.
    /// </summary>
    private DateTimeOffset GetFresh(string who, DateTimeOffset now) =>
        _fresh.GetValueOrDefault(who, now) is var last && last > now && last <= now + (interval * atOnce) ? last : now;

    /// <summary>Removes the senders who have all attempts again or, if there are none, the half with the fewest used attempts.</summary>
    private void Forget(DateTimeOffset now)
    {
        foreach (string who in _fresh.Where(item => item.Value <= now).Select(item => item.Key).ToList())
        {
            _fresh.Remove(who);
        }

        if (_fresh.Count >= MaxKept)
        {
            foreach (string who in _fresh.OrderBy(item => item.Value).Take(MaxKept / 2).Select(item => item.Key).ToList())
            {
                _fresh.Remove(who);
            }
        }
    }
}

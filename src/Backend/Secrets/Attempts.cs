namespace Studio.Backend;

/// <summary>Lets everybody try something a few times at once, and then once in a while.</summary>
internal sealed class Attempts(int atOnce, TimeSpan interval, TimeProvider time)
{
    private const int MaxKept = 100_000;
    private readonly Lock _lock = new();

    /// <summary>When each sender has all attempts again.</summary>
    private readonly Dictionary<string, DateTimeOffset> _fresh = [];

    /// <summary>Takes some of somebody's attempts, or gives false when there are fewer.</summary>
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

    /// <summary>Whether somebody has so many attempts.</summary>
    public bool Has(string who, int count)
    {
        var now = time.GetUtcNow();
        lock (_lock)
        {
            return GetFresh(who, now) + (interval * count) <= now + (interval * atOnce);
        }
    }

    /// <summary>Takes back tries that turned out to be none.</summary>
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

    /// <summary>When somebody has all attempts again. What lies further ahead than all of them together comes from a clock that was wrong.</summary>
    private DateTimeOffset GetFresh(string who, DateTimeOffset now) =>
        _fresh.GetValueOrDefault(who, now) is var last && last > now && last <= now + (interval * atOnce) ? last : now;

    /// <summary>Forgets the senders who have all attempts again or, if there are none, the half who have tried least.</summary>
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

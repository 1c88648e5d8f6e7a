/*
 * Keeps expiring units in ExpiringWallet as one list of timestamps per resource, with one entry
 * for each unit. Granting appends entries, then flushes, which drops expired entries and sorts the
 * rest. Reading counts the unexpired entries without changing the list, so it gives the right
 * number even before a flush. Spending removes entries from the front, so it needs a flush first,
 * as GrantResource in the wallet code does. The permanent amounts are stored separately in Wallet.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Units of resources that expire individually.
public sealed partial class Player
{
    public int GrantExpiringResource(int etid, int amount, DateTime commandTime, int expirationSeconds, GrantContext grantContext) =>
        GrantExpiringResource(GetEntityTemplateById(etid), amount, commandTime, expirationSeconds, grantContext);

    /// <summary>Adds units that expire after the given time, and returns the player's new number of expiring units. There is no maximum.</summary>
    public int GrantExpiringResource(
        EntityTemplate? et, int amount, DateTime commandTime, int expirationSeconds, GrantContext grantContext)
    {
        if (et is null)
        {
            return 0;
        }

        int id = et.EntityTemplateId;
        _log.Info($"Granting expiring resource{id} x{amount}");
        if (FindResource(et) is null)
        {
            return 0;
        }

        if (!ExpiringWallet.TryGetValue(id, out var units))
        {
            ExpiringWallet[id] = units = new ExpiringResource { EntityTemplateId = id };
        }

        // A zero or negative amount adds no units, but the flush, the analytics entry and the
        // event below still happen.
        if (amount > 0)
        {
            // FromDateTime throws unless the time is UTC, so callers must pass a UTC command time.
            var expiration = Timestamp.FromDateTime(commandTime.AddSeconds(expirationSeconds));
            units.Expirations.AddRange(Enumerable.Repeat(expiration, amount));
            NotePlay();
        }

        // Must run before counting, because the list may still hold expired units. It also puts
        // the new units in their place by expiry.
        FlushAndSortExpiringWallet(commandTime);
        int count = units.Expirations.Count;
        ServiceLocator.Analytics.LogResourceChanged(et, count, amount, grantContext, isExpiring: true);
        ResourceChangedModelEvent.Raise(this, id.ToString(), amount);
        return count;
    }

    /// <summary>Removes expired units of all resources, and sorts the rest by expiry.</summary>
    public void FlushAndSortExpiringWallet(DateTime commandTime)
    {
        var now = Timestamp.FromDateTime(commandTime);
        foreach (var (id, units) in ExpiringWallet.Where(entry => entry.Value.Expirations.Count > 0))
        {
            // A unit that expires exactly now counts as expired, as in GetExpiringResourceValue.
            // ToList is needed because the query would otherwise read the list after it is
            // cleared.
            var kept = units.Expirations.Where(e => e > now).ToList();
            kept.Sort(SortExpiringResourceTimestamp);
            int expired = units.Expirations.Count - kept.Count;
            units.Expirations.Clear();
            units.Expirations.AddRange(kept);
            if (expired > 0)
            {
                ServiceLocator.Analytics.LogResourceChanged(
                    id, kept.Count, -expired, new GrantContext(GrantContextType.ExpiredResource), isExpiring: true);
            }
        }
    }

    public int GetExpiringResourceValue(int etid, DateTime currTime) => GetExpiringResourceValue(GetEntityTemplateById(etid), currTime);

    public int GetExpiringResourceValue(EntityTemplate? et, DateTime currTime) => GetExpiringResourceValue(et, currTime, out _, out _);

    public int GetExpiringResourceValue(int etid, DateTime currTime, out DateTime firstExpiration, out DateTime lastExpiration) =>
        GetExpiringResourceValue(GetEntityTemplateById(etid), currTime, out firstExpiration, out lastExpiration);

    /// <summary>
    /// Returns the number of unexpired units, and when the first and last of them expire. If there are none, both times are
    /// <paramref name="currTime"/>.
    /// </summary>
    public int GetExpiringResourceValue(
        EntityTemplate? et, DateTime currTime, out DateTime firstExpiration, out DateTime lastExpiration)
    {
        // Set first, so that the early return and an empty count both leave valid times.
        firstExpiration = lastExpiration = currTime;
        if (FindResource(et) is null || !ExpiringWallet.TryGetValue(et!.EntityTemplateId, out var units))
        {
            return 0;
        }

        int count = 0;
        var now = Timestamp.FromDateTime(currTime);
        Timestamp? first = null, last = null;
        // Finds the earliest and latest expiry by comparing, since the list may be unsorted or
        // hold expired units here.
        foreach (var expiration in units.Expirations)
        {
            if (expiration > now)
            {
                count++;
                first = first is null || expiration < first ? expiration : first;
                last = last is null || expiration > last ? expiration : last;
            }
        }

        if (count > 0)
        {
            firstExpiration = first!.ToDateTime();
            lastExpiration = last!.ToDateTime();
        }

        return count;
    }

    public static int SortExpiringResourceTimestamp(Timestamp a, Timestamp b) => a.CompareTo(b);

    private void SpendExpiringUnits(int etid, int count)
    {
        if (count > 0)
        {
            // The entry exists when count is positive, because GrantResource limits count to the
            // number of unexpired units, which is 0 without an entry.
            var expirations = ExpiringWallet[etid].Expirations;
            // Drops the units that expire soonest. With expiries at 10:00, 11:00 and 12:00 and a
            // count of 2, the 12:00 unit remains.
            var rest = expirations.Skip(count).ToList();
            expirations.Clear();
            expirations.AddRange(rest);
        }
    }
}

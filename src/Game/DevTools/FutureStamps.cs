using System.Collections;
using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Adjusts the player record when the time tool goes back in time. Times that were saved during the trip and are now in the future would otherwise
/// block features until that day. They are moved back by the same amount, but not before the current time. Times from before the trip are kept.
/// </summary>
internal static class FutureStamps
{
    private const string KnownKey = "TimeTripKnownStamps";

    private static DevicePreferences Preferences => GameApp.Current.Preferences;

    /// <summary>Called when a trip starts. Remembers all times in the record.</summary>
    public static void Remember(Player? player)
    {
        var known = player is null ? [] : Find(player).Select(stamp => stamp.Seconds).Concat(player.ClientTimers.Values).Distinct();
        Preferences.SetString(KnownKey, string.Join(',', known.Select(seconds => seconds.ToString(CultureInfo.InvariantCulture))));
    }

    public static void MoveBack(Player player, DateTime now, TimeSpan by)
    {
        var known = Preferences.GetString(KnownKey).Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(seconds => long.Parse(seconds, CultureInfo.InvariantCulture)).ToHashSet();
        foreach (var stamp in Find(player).Where(stamp => stamp.ToDateTime() > now && !known.Contains(stamp.Seconds)))
        {
            var moved = Timestamp.FromDateTime(stamp.ToDateTime() - by > now ? stamp.ToDateTime() - by : now);
            (stamp.Seconds, stamp.Nanos) = (moved.Seconds, moved.Nanos);
        }

        long today = (long)now.ToUnixTime();
        foreach (var (timer, seconds) in player.ClientTimers.Where(timer => timer.Value > today && !known.Contains(timer.Value)).ToList())
        {
            player.ClientTimers[timer] = Math.Max(today, seconds - (long)by.TotalSeconds);
        }
    }

    private static IEnumerable<Timestamp> Find(object? value) => value switch
    {
        Timestamp stamp => [stamp],
        string or ByteString => [],
        IMessage record => record.Descriptor.Fields.InDeclarationOrder().SelectMany(field => Find(field.Accessor.GetValue(record))),
        IDictionary map => Find(map.Values),
        IEnumerable list => list.Cast<object?>().SelectMany(Find),
        _ => [],
    };
}

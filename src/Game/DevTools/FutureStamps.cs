using System.Collections;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Follows the time tool back: what was written down on a later day would else wait until that day comes again. All that lies ahead comes
/// nearer by as much, but not before now.
/// </summary>
internal static class FutureStamps
{
    public static void MoveBack(Player player, DateTime now, TimeSpan by)
    {
        Move(player, now, by);
        long today = (long)now.ToUnixTime();
        foreach (var (timer, seconds) in player.ClientTimers.ToList())
        {
            if (seconds > today)
            {
                player.ClientTimers[timer] = Math.Max(today, seconds - (long)by.TotalSeconds);
            }
        }
    }

    private static void Move(object? value, DateTime now, TimeSpan by)
    {
        switch (value)
        {
            case Timestamp stamp when stamp.ToDateTime() > now:
                var moved = Timestamp.FromDateTime(stamp.ToDateTime() - by > now ? stamp.ToDateTime() - by : now);
                (stamp.Seconds, stamp.Nanos) = (moved.Seconds, moved.Nanos);
                break;
            case Timestamp or string or ByteString:
                break;
            case IMessage record:
                foreach (var field in record.Descriptor.Fields.InDeclarationOrder())
                {
                    Move(field.Accessor.GetValue(record), now, by);
                }

                break;
            case IDictionary map:
                Move(map.Values, now, by);
                break;
            case IEnumerable list:
                foreach (object? item in list)
                {
                    Move(item, now, by);
                }

                break;
        }
    }
}

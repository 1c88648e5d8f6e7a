using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.Collections;

namespace Studio.Game;

// Cups and points in events that the services have still to count, where the player had two records.
public sealed partial class Player
{
    /// <summary>Whoever plays a lot earns fewer in the week that a season or an event lasts.</summary>
    private const int RememberedPoints = 500;

    /// <summary>
    /// The services have counted points, or never will. Another copy of this record may still hold them, and the services know only the last receipts
    /// again.
    /// </summary>
    internal void NoteSettled(string receipt) => RememberSettled([ToNumber(receipt)]);

    /// <summary>What another record has not sent is sent with this one: with a line the services would have counted it long ago.</summary>
    private void TakeOverPoints(Player other)
    {
        RememberSettled(other.SettledPoints.Except(SettledPoints).ToList());
        var settled = SettledPoints.ToHashSet();
        Merge(LeaguePointsDue, other.LeaguePointsDue, points => points.Receipt);
        Merge(EventPointsDue, other.EventPointsDue, points => points.Receipt);

        // Those of the other record go first: they may have been counted just before it was left.
        void Merge<T>(RepeatedField<T> due, RepeatedField<T> others, Func<T, string> getReceipt) where T : IDeepCloneable<T>
        {
            var known = due.Select(getReceipt).ToHashSet();
            List<T> all = [.. others.Where(points => !known.Contains(getReceipt(points))).Select(points => points.Clone()), .. due];
            due.Clear();
            due.Add(all.Where(points => !settled.Contains(ToNumber(getReceipt(points)))));
        }
    }

    private void RememberSettled(IReadOnlyCollection<uint> points)
    {
        SettledPoints.Add(points);
        while (SettledPoints.Count > RememberedPoints)
        {
            SettledPoints.RemoveAt(0);
        }
    }

    private static uint ToNumber(string receipt) => uint.Parse(HashUtils.CreateMD5(receipt).AsSpan(0, 8), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}

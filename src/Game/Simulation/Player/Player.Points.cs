using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.Collections;

namespace Studio.Game;

// Merges the cups and event points that the services haven't counted yet, when the player had two copies of the record.
public sealed partial class Player
{
    /// <summary>Even very active players earn points less often than this during a season or event of one week.</summary>
    private const int RememberedPoints = 500;

    /// <summary>
    /// Records that the services have counted these points, or never will. Another copy of this record may still contain them, and the services only
    /// recognize the latest receipts.
    /// </summary>
    internal void NoteSettled(string receipt) => RememberSettled([ToNumber(receipt)]);

    /// <summary>Takes over the unsent points of another record, so that they are sent with those of this one.</summary>
    private void TakeOverPoints(Player other)
    {
        RememberSettled(other.SettledPoints.Except(SettledPoints).ToList());
        var settled = SettledPoints.ToHashSet();
        Merge(LeaguePointsDue, other.LeaguePointsDue, points => points.Receipt);
        Merge(EventPointsDue, other.EventPointsDue, points => points.Receipt);

        // The points of the other record come first, because they may have been counted just before the record was replaced.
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

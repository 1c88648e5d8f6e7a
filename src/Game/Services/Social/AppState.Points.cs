/*
 * Holds the receipt counters that the static methods of PointsReceipts use.
 */
namespace Studio.Game;

public sealed partial class AppState
{
    public PointsReceipts PointsReceipts { get; } = new();
}

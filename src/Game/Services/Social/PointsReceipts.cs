namespace Studio.Game;

/// <summary>
/// Creates receipts for points that the player earns. The services count each receipt only once. If a match and its turns are counted again, for
/// example on a second device with an older save, their points get the same receipts again.
/// </summary>
public sealed class PointsReceipts
{
    private readonly Dictionary<string, int> _made = [];
    private string _source = "";

    private static PointsReceipts Current => GameApp.Current.State.PointsReceipts;

    /// <summary>Sets the source of all points that are earned while <paramref name="count"/> runs.</summary>
    /// <param name="source">Identifies the match or the turn, in the same way on every device.</param>
    /// <param name="count">Counts the match or the turn.</param>
    public static async Task During(string source, Func<Task> count)
    {
        Current._made.Clear();
        Current._source = source;
        try
        {
            await count();
        }
        finally
        {
            Current._source = "";
        }
    }

    /// <summary>Returns the receipt for the next points.</summary>
    /// <param name="board">The event or league in which the points count.</param>
    public static string Make(string board)
    {
        var (made, source) = (Current._made, Current._source);
        if (source.Length == 0)
        {
            return LeagueManager.NewToken();
        }

        made[board] = made.GetValueOrDefault(board) + 1;
        return HashUtils.CreateMD5(FormattableString.Invariant($"{source}/{board}/{made[board]}"));
    }
}

namespace Studio.Game;

/// <summary>
/// Names the points that the player earns, since the services count each name once. A match and its turns give their points the same names
/// again when they are counted anew, as on a second device whose save is older.
/// </summary>
public sealed class PointsReceipts
{
    private readonly Dictionary<string, int> _made = [];
    private string _source = "";

    private static PointsReceipts Current => GameApp.Current.State.PointsReceipts;

    /// <summary>What is earned meanwhile comes from one match, or from one turn of it.</summary>
    /// <param name="source">Tells it from all others, also on another device.</param>
    /// <param name="count">Earns the points.</param>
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

    /// <summary>Gives the name of the next points.</summary>
    /// <param name="board">The event or league that they count for.</param>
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

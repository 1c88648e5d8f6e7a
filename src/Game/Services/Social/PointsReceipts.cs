namespace Studio.Game;

/// <summary>
/// Names the points that the player earns, since the services count each name once. A match gives its points the same names again when it is
/// counted anew, as on a second device whose save is older.
/// </summary>
public sealed class PointsReceipts
{
    private readonly Dictionary<string, int> _made = [];
    private string _matchId = "";

    private static PointsReceipts Current => GameApp.Current.State.PointsReceipts;

    /// <summary>What is earned meanwhile comes from a match.</summary>
    public static async Task During(string matchId, Func<Task> count)
    {
        Current._made.Clear();
        Current._matchId = matchId;
        try
        {
            await count();
        }
        finally
        {
            Current._matchId = "";
        }
    }

    /// <summary>Gives the name of the next points.</summary>
    /// <param name="board">The event or league that they count for.</param>
    public static string Make(string board)
    {
        var (made, matchId) = (Current._made, Current._matchId);
        if (matchId.Length == 0)
        {
            return LeagueManager.NewToken();
        }

        made[board] = made.GetValueOrDefault(board) + 1;
        return HashUtils.CreateMD5(FormattableString.Invariant($"{matchId}/{board}/{made[board]}"));
    }
}

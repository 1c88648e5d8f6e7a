namespace Studio.Game;

/// <summary>
/// Names the points that the player earns, since the services count each name once. A match gives its points the same names again when it is
/// counted anew, as on a second device whose save is older.
/// </summary>
public sealed class PointsReceipts
{
    private readonly Dictionary<string, int> _made = [];
    private string _match = "";

    private static PointsReceipts Current => GameApp.Current.State.PointsReceipts;

    /// <summary>What is earned meanwhile comes from a match.</summary>
    public static async Task During(MatchGameState match, Func<Task> count)
    {
        // All matches of an event share an id on their device.
        Current._made.Clear();
        Current._match = $"{match.MatchId} {match.Turns.FirstOrDefault()?.PlayedAt}";
        try
        {
            await count();
        }
        finally
        {
            Current._match = "";
        }
    }

    /// <summary>Gives the name of the next points.</summary>
    /// <param name="board">The event or league that they count for.</param>
    public static string Make(string board)
    {
        var (made, match) = (Current._made, Current._match);
        if (match.Length == 0)
        {
            return LeagueManager.NewToken();
        }

        made[board] = made.GetValueOrDefault(board) + 1;
        return HashUtils.CreateMD5(FormattableString.Invariant($"{match}/{board}/{made[board]}"));
    }
}

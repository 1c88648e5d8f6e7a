using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Limits how many high-scoring turns a player can have. A single one can be luck, or bought: match records don't contain paid rolls. But nobody is
/// lucky turn after turn. Players who buy nothing have at most one such turn in 65, and those who buy four more rolls each time, for more than a
/// dollar, have one in two. More of them in a day than the limit must be forged.
/// </summary>
internal sealed class GreatTurns(TimeProvider time)
{
    private const int LeastPoints = 4000;
    private readonly KeptAttempts _turns = new("great turn", 40, TimeSpan.FromHours(1), time);

    /// <summary>Counts a turn of a match between people. Returns false if the player has had too many high-scoring turns.</summary>
    public bool Take(SqliteConnection connection, long playerId, int points) =>
        points < LeastPoints || _turns.Take(connection, playerId.ToString(CultureInfo.InvariantCulture), 1, since: time.GetUtcNow());
}

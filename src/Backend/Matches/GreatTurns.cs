using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Any single turn can be luck, or bought: the records don't tell of rolls that were paid for. But nobody is so lucky turn after turn. Who buys nothing
/// throws a great turn in 65 at most, and who buys four more rolls, for more than a dollar, in every other: so many more in a day are invented.
/// </summary>
internal sealed class GreatTurns(TimeProvider time)
{
    private const int LeastPoints = 4000;
    private readonly KeptAttempts _turns = new("great turn", 40, TimeSpan.FromHours(1), time);

    /// <summary>Counts a turn between people, or refuses it.</summary>
    public bool Take(SqliteConnection connection, long playerId, int points) =>
        points < LeastPoints || _turns.Take(connection, playerId.ToString(CultureInfo.InvariantCulture), 1, since: time.GetUtcNow());
}

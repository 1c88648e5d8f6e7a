using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps whose turns have been greater than luck is. They are believed again after some days of plain play, and not by a plain turn.</summary>
internal sealed class TurnDoubts(TurnLuck luck, TimeProvider time) : IPlayerData
{
    private const int PlainDays = 3;
    private const int SecondsBetweenDays = 20 * 3600;

    private long Now => time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Whether a turn can be true. One that can't brings its player into doubt.</summary>
    public bool IsBelieved(SqliteConnection connection, long playerId, int points)
    {
        if (TurnLuck.Weigh(points) < 0)
        {
            return true;
        }

        if (connection.ReadNumber("SELECT 1 FROM turn_doubts WHERE player_id = $player", ("$player", playerId)) is not null)
        {
            return false;
        }

        if (luck.IsBelieved(playerId, points))
        {
            return true;
        }

        luck.Forget(playerId);
        connection.Run("INSERT INTO turn_doubts VALUES ($player, $days, $now)", ("$player", playerId), ("$days", PlainDays), ("$now", Now));
        return false;
    }

    /// <summary>The player has taken a turn.</summary>
    public void Count(SqliteConnection connection, long playerId, long opponentId, int points)
    {
        luck.Count(playerId, opponentId, points);
        if (connection.Run(
            "UPDATE turn_doubts SET days_left = days_left - 1, counted_on = $now WHERE player_id = $player AND abs($now - counted_on) >= $between",
            ("$player", playerId), ("$now", Now), ("$between", SecondsBetweenDays)) > 0)
        {
            connection.Run("DELETE FROM turn_doubts WHERE player_id = $player AND days_left = 0", ("$player", playerId));
        }
    }

    public void Forget(SqliteConnection connection, long playerId) => connection.Run("DELETE FROM turn_doubts WHERE player_id = $player", ("$player", playerId));
}

using System.Net;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Accounts cost nothing, so one person can be many. That they come from one home gives them away, and that they don't play: who takes a place
/// and doesn't play loses it after a day, and who hasn't played on a second day after a week.
/// </summary>
internal sealed class Newcomers(Vault vault, TimeProvider time) : IPlayerData
{
    /// <summary>How many of the places for all can be one home's. A class with its teachers has room.</summary>
    public const int ShareOfHome = 35;

    /// <summary>Matches with less time between them are of one day, whatever the clock shows.</summary>
    private const int SecondsBetweenDays = 12 * 3600;

    private const int FirstLook = 86_400;
    private const int SecondLook = 7 * FirstLook;

    /// <summary>Who has kept a place for so long keeps it for good.</summary>
    public const int LastLook = SecondLook + FirstLook;

    /// <summary>A condition of SQL, which needs the time as $now: the player keeps a place.</summary>
    /// <param name="playerId">The field that names the player.</param>
    /// <param name="takenOn">The field that says since when they have had it.</param>
    public static string KeepPlace(string playerId, string takenOn) =>
        $"""
        ({takenOn} > $now - {FirstLook} OR EXISTS (SELECT 1 FROM player_homes homes
            WHERE homes.player_id = {playerId} AND days_played >= CASE WHEN {takenOn} > $now - {SecondLook} THEN 1 ELSE 2 END))
        """;

    /// <summary>What only tells that two addresses are of one home, or neighbours that one person could have rented.</summary>
    public string HomeOf(IPAddress? sender) => vault.Sign("home", SenderAttempts.NamesOf(sender).Last().Name)[..16];

    /// <summary>Whether those of some players who come from the sender's home have all the places that one home can have.</summary>
    public bool HaveShare(SqliteConnection connection, IEnumerable<long> players, IPAddress? sender) => connection.ReadNumber(
        "SELECT COUNT(*) FROM player_homes WHERE player_id IN (SELECT value FROM json_each($players)) AND home = $home",
        ("$players", JsonSerializer.Serialize(players)), ("$home", HomeOf(sender))) >= ShareOfHome;

    /// <summary>Notes where the player plays now.</summary>
    public void Enter(SqliteConnection connection, long playerId, IPAddress? sender) => connection.Run(
        "INSERT INTO player_homes (player_id, home, came_on) VALUES ($player, $home, $now) ON CONFLICT DO UPDATE SET home = $home WHERE home <> $home",
        ("$player", playerId), ("$home", HomeOf(sender)), ("$now", time.GetUtcNow().ToUnixTimeSeconds()));

    /// <summary>The player plays a match that others play, too, or has earned something in another.</summary>
    public void NotePlay(SqliteConnection connection, long playerId) => connection.Run(
        """
        INSERT INTO player_homes (player_id, days_played, played_on) VALUES ($player, 1, $now)
        ON CONFLICT DO UPDATE SET days_played = days_played + 1, played_on = $now WHERE abs($now - played_on) >= $between
        """,
        ("$player", playerId), ("$now", time.GetUtcNow().ToUnixTimeSeconds()), ("$between", SecondsBetweenDays));

    /// <summary>On how many days the player has played.</summary>
    public long CountDays(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT days_played FROM player_homes WHERE player_id = $player", ("$player", playerId)) ?? 0;

    /// <summary>Where the player has played last; empty when nobody knows.</summary>
    public string FindHome(SqliteConnection connection, long playerId) =>
        connection.ReadOne(row => row.GetString(0), "SELECT home FROM player_homes WHERE player_id = $player", ("$player", playerId)) ?? "";

    public bool Clear(SqliteConnection connection, long now)
    {
        KeptAttempts.Clear(connection, now);
        return false;
    }

    public void Forget(SqliteConnection connection, long playerId) => connection.Run("DELETE FROM player_homes WHERE player_id = $player", ("$player", playerId));
}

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

    private const int SecondsPerDay = 86_400;

    /// <summary>A condition of SQL, which needs the times of <see cref="FindLooks"/>: the player keeps a place.</summary>
    /// <param name="playerId">The field that names the player.</param>
    /// <param name="takenOn">The field that says since when they have had it.</param>
    public static string KeepPlace(string playerId, string takenOn) =>
        $"""
        ({takenOn} > $day OR EXISTS (SELECT 1 FROM player_homes homes
            WHERE homes.player_id = {playerId} AND days_played >= CASE WHEN {takenOn} > $week THEN 1 ELSE 2 END))
        """;

    /// <summary>Gives since when those have had their places of whom one day of play is asked, and a second one.</summary>
    public static (string Name, object? Value)[] FindLooks(SqliteConnection connection, long now) =>
        [("$day", TimeOff.FindStart(connection, now, SecondsPerDay)), ("$week", TimeOff.FindStart(connection, now, 7 * SecondsPerDay))];

    public Home HomeOf(IPAddress? sender)
    {
        string[] names = [.. SenderAttempts.NamesOf(sender).Select(group => vault.Sign("home", group.Name)[..16])];
        return new(names[0], names[^1]);
    }

    /// <summary>Whether those of some players who come from the sender's home, or its network, have all the places that these can have.</summary>
    public bool HaveShare(SqliteConnection connection, IEnumerable<long> players, IPAddress? sender)
    {
        var home = HomeOf(sender);
        return connection.ReadNumber(
            """
            SELECT COALESCE(SUM(home = $home), 0) >= $share OR COUNT(*) >= $share * $homes FROM player_homes
            WHERE player_id IN (SELECT value FROM json_each($players)) AND network = $network
            """,
            ("$players", JsonSerializer.Serialize(players)), ("$home", home.Name), ("$network", home.Network), ("$share", ShareOfHome),
            ("$homes", SenderAttempts.HomesInNetwork)) == 1;
    }

    /// <summary>Notes where the player plays now.</summary>
    public void Enter(SqliteConnection connection, long playerId, IPAddress? sender)
    {
        var home = HomeOf(sender);
        connection.Run(
            """
            INSERT INTO player_homes (player_id, home, network, came_on) VALUES ($player, $home, $network, $now)
            ON CONFLICT DO UPDATE SET home = $home, network = $network WHERE home <> $home OR network <> $network
            """,
            ("$player", playerId), ("$home", home.Name), ("$network", home.Network), ("$now", time.GetUtcNow().ToUnixTimeSeconds()));
    }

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

    public bool Clear(SqliteConnection connection, long now)
    {
        KeptAttempts.Clear(connection, now);
        return false;
    }

    public void Forget(SqliteConnection connection, long playerId) => connection.Run("DELETE FROM player_homes WHERE player_id = $player", ("$player", playerId));
}

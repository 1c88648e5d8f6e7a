using System.Net;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Limits what one person can take with many free accounts, such as places in a team. Such accounts can be recognised because they are in the same
/// home, and aren't used to play: a player who takes a place loses it after a day without having played, and after a week without having played on a
/// second day.
/// </summary>
internal sealed class Newcomers(Vault vault, TimeProvider time) : IPlayerData
{
    /// <summary>
    /// How many places one home can take of those that are available for everyone. This is enough for a school class with its teachers.
    /// </summary>
    public const int ShareOfHome = 35;

    /// <summary>Play only counts as a new day if this much time has passed, whatever the date is.</summary>
    private const int SecondsBetweenDays = 12 * 3600;

    private const int SecondsPerDay = 86_400;

    /// <summary>Returns an SQL condition that is true if the player keeps a place. It needs the parameters from <see cref="FindLooks"/>.</summary>
    /// <param name="playerId">The field with the player's id.</param>
    /// <param name="takenOn">The field with the time when the player took the place.</param>
    public static string KeepPlace(string playerId, string takenOn) =>
        $"""
        ({takenOn} > $day OR EXISTS (SELECT 1 FROM player_homes homes
            WHERE homes.player_id = {playerId} AND days_played >= CASE WHEN {takenOn} > $week THEN 1 ELSE 2 END))
        """;

    /// <summary>
    /// Returns the parameters for <see cref="KeepPlace"/>. Players who took their place before these times must have played on one day, or on two.
    /// </summary>
    public static (string Name, object? Value)[] FindLooks(SqliteConnection connection, long now) =>
        [("$day", TimeOff.FindStart(connection, now, SecondsPerDay)), ("$week", TimeOff.FindStart(connection, now, 7 * SecondsPerDay))];

    public Home HomeOf(IPAddress? sender)
    {
        string[] names = [.. SenderAttempts.NamesOf(sender).Select(group => vault.Sign("home", group.Name)[..16])];
        return new(names[0], names[^1]);
    }

    /// <summary>Returns true if the given players already include as many from the sender's home or network as allowed.</summary>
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

    /// <summary>Stores the place from which the player is currently playing.</summary>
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

    /// <summary>Called when the player plays a match with others, or earns something in another match.</summary>
    public void NotePlay(SqliteConnection connection, long playerId) => connection.Run(
        """
        INSERT INTO player_homes (player_id, days_played, played_on) VALUES ($player, 1, $now)
        ON CONFLICT DO UPDATE SET days_played = days_played + 1, played_on = $now WHERE abs($now - played_on) >= $between
        """,
        ("$player", playerId), ("$now", time.GetUtcNow().ToUnixTimeSeconds()), ("$between", SecondsBetweenDays));

    /// <summary>Returns the number of days on which the player has played.</summary>
    public long CountDays(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT days_played FROM player_homes WHERE player_id = $player", ("$player", playerId)) ?? 0;

    public bool Clear(SqliteConnection connection, long now)
    {
        KeptAttempts.Clear(connection, now);
        return false;
    }

    public void Forget(SqliteConnection connection, long playerId) => connection.Run("DELETE FROM player_homes WHERE player_id = $player", ("$player", playerId));
}

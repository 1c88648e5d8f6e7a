using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Distinguishes strangers from players whom a player knows. Limits for strangers apply to all of them together, because one person could have
/// several accounts.
/// </summary>
internal sealed class Acquaintances(Follows follows, MatchStore matches, Teams teams)
{
    /// <summary>Returns true if a player follows the other one, has recently played with them, or is in the same team.</summary>
    public bool Know(SqliteConnection connection, long playerId, long otherId) =>
        follows.FindFollowed(connection, playerId).Contains(otherId) || matches.FindPlayer(connection, playerId).RecentPlayers.Contains(otherId)
        || (teams.FindMember(connection, playerId) is { } me && teams.FindMember(connection, otherId)?.TeamId == me.TeamId);
}

using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Tells strangers from those whom a player knows: what strangers can do together, one person could do alone.</summary>
internal sealed class Acquaintances(Follows follows, MatchStore matches, Teams teams)
{
    /// <summary>Whether a player follows another, has played with them lately, or is in a team with them.</summary>
    public bool Know(SqliteConnection connection, long playerId, long otherId) =>
        follows.FindFollowed(connection, playerId).Contains(otherId) || matches.FindPlayer(connection, playerId).RecentPlayers.Contains(otherId)
        || (teams.FindMember(connection, playerId) is { } me && teams.FindMember(connection, otherId)?.TeamId == me.TeamId);
}

using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores which players have brought new players to the game, and whether they have claimed the reward.</summary>
internal sealed class InstallAttributions : IPlayerData
{
    public List<long> FindClaimable(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT newcomer_id FROM install_attributions WHERE player_id = $player AND NOT is_claimed", ("$player", playerId));

    /// <summary>Returns true if the player was brought by someone else.</summary>
    public bool IsAttributed(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT 1 FROM install_attributions WHERE newcomer_id = $player", ("$player", playerId)) is not null;

    /// <summary>Stores who has brought a new player. Only the first one counts.</summary>
    public void Add(SqliteConnection connection, long playerId, long newcomerId) => connection.Run(
        "INSERT INTO install_attributions (newcomer_id, player_id) SELECT $newcomer, $player WHERE $newcomer <> $player ON CONFLICT DO NOTHING",
        ("$newcomer", newcomerId), ("$player", playerId));

    public void Claim(SqliteConnection connection, long playerId, long newcomerId) => connection.Run(
        "UPDATE install_attributions SET is_claimed = 1 WHERE newcomer_id = $newcomer AND player_id = $player", ("$newcomer", newcomerId), ("$player", playerId));

    public void Forget(SqliteConnection connection, long playerId) => connection.Run(
        "DELETE FROM install_attributions WHERE newcomer_id = $player OR player_id = $player", ("$player", playerId));
}

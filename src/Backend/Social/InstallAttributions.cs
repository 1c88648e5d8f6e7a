using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps who came to the game through whom, until the one who brought them has claimed it.</summary>
internal sealed class InstallAttributions : IPlayerData
{
    public List<long> FindClaimable(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT newcomer_id FROM install_attributions WHERE player_id = $player AND NOT is_claimed", ("$player", playerId));

    /// <summary>Whether somebody brought the player.</summary>
    public bool IsAttributed(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT 1 FROM install_attributions WHERE newcomer_id = $player", ("$player", playerId)) is not null;

    /// <summary>A newcomer counts once, for the first who brought them.</summary>
    public void Add(SqliteConnection connection, long playerId, long newcomerId) => connection.Run(
        "INSERT INTO install_attributions (newcomer_id, player_id) SELECT $newcomer, $player WHERE $newcomer <> $player ON CONFLICT DO NOTHING",
        ("$newcomer", newcomerId), ("$player", playerId));

    public void Claim(SqliteConnection connection, long playerId, long newcomerId) => connection.Run(
        "UPDATE install_attributions SET is_claimed = 1 WHERE newcomer_id = $newcomer AND player_id = $player", ("$newcomer", newcomerId), ("$player", playerId));

    public void Forget(SqliteConnection connection, long playerId) => connection.Run(
        "DELETE FROM install_attributions WHERE newcomer_id = $player OR player_id = $player", ("$player", playerId));
}

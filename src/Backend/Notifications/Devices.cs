using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores the devices on which players want to be notified, and the number on each player's badge.</summary>
internal sealed class Devices : IPlayerData
{
    private const int MaxDevices = 10;

    public List<Device> FindAll(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => new Device(row.GetString(0), row.GetString(1), row.GetString(2)),
        "SELECT device_id, platform, token FROM devices WHERE player_id = $player ORDER BY device_number", ("$player", playerId));

    /// <summary>Registers a device for the player who used it last. Each device has only one token.</summary>
    public void Register(SqliteConnection connection, long playerId, Device device)
    {
        connection.Run(
            "DELETE FROM devices WHERE token = $token OR (player_id = $player AND device_id = $device)",
            ("$player", playerId), ("$device", device.DeviceId), ("$token", device.Token));
        connection.Run(
            "INSERT INTO devices (player_id, device_id, platform, token) VALUES ($player, $device, $platform, $token)",
            ("$player", playerId), ("$device", device.DeviceId), ("$platform", device.Platform), ("$token", device.Token));
        connection.Run(
            """
            DELETE FROM devices WHERE player_id = $player
                AND device_number NOT IN (SELECT device_number FROM devices WHERE player_id = $player ORDER BY device_number DESC LIMIT $limit)
            """,
            ("$player", playerId), ("$limit", MaxDevices));
    }

    /// <summary>Increases the number on the app's badge and returns it.</summary>
    public int CountUp(SqliteConnection connection, long playerId) => (int)connection.ReadNumber(
        "INSERT INTO badges VALUES ($player, 1) ON CONFLICT (player_id) DO UPDATE SET count = count + 1 RETURNING count", ("$player", playerId))!.Value;

    public void ClearBadge(SqliteConnection connection, long playerId) =>
        connection.Run("DELETE FROM badges WHERE player_id = $player", ("$player", playerId));

    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("DELETE FROM devices WHERE player_id = $player", ("$player", playerId));
        ClearBadge(connection, playerId);
    }
}

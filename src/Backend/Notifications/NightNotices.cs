using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores notifications that arrive at night until the morning. Several of them are combined into one.</summary>
internal sealed class NightNotices(Profiles profiles, Pushes pushes) : IPlayerData
{
    private const string Several = "morning";
    private const string SeveralOfNobody = "morningNews";
    private const int SecondsPerHour = 3600;
    private const int SecondsPerDay = 86_400;

    /// <summary>
    /// Notifications are sent from this hour until the end of the last one. Players who were online in the last hour are still awake, and are
    /// notified immediately.
    /// </summary>
    private const int FirstHour = 9;
    private const int LastHour = 21;

    /// <summary>Returns when a player's night ends, in Unix seconds, or null if the player can be notified now.</summary>
    public long? FindMorning(SqliteConnection connection, long playerId, long now)
    {
        if (pushes.IsOnline(playerId) || profiles.Find(connection, playerId) is not { UtcOffset: { } offset, LastSeen: var seen } || now - seen < SecondsPerHour)
        {
            return null;
        }

        long local = now + offset;
        long time = local % SecondsPerDay;
        return time / SecondsPerHour is >= FirstHour and <= LastHour ? null
            : now - time + (FirstHour * SecondsPerHour) + (time < FirstHour * SecondsPerHour ? 0 : SecondsPerDay);
    }

    public void Keep(SqliteConnection connection, Notice notice, long now, long morning)
    {
        var earlier = connection.ReadAll(Read, "SELECT notice, kept_on FROM night_notices WHERE player_id = $player", ("$player", notice.To))
            .Find(kept => !HasPlayedSince(connection, kept))?.Notice;
        long sender = notice.From > 0 ? notice.From : earlier?.From ?? 0;
        bool isSame = earlier is null || (earlier.From == notice.From && (sender > 0 ? earlier.Kind != Several : earlier.Kind == notice.Kind));
        var news = isSame ? notice : new Notice(sender > 0 ? Several : SeveralOfNobody, notice.To, sender);
        connection.Run(
            "INSERT OR REPLACE INTO night_notices VALUES ($player, $now, $morning, $notice)",
            ("$player", notice.To), ("$now", now), ("$morning", morning), ("$notice", JsonSerializer.Serialize(news)));
    }

    /// <summary>
    /// Returns the notifications that are due. They are kept until <see cref="Settle"/> is called. IsNews is false if the player has been online in
    /// the meantime, and so already knows.
    /// </summary>
    public List<(Notice Notice, bool IsNews)> FindDue(SqliteConnection connection, long now) =>
        connection.ReadAll(Read, "SELECT notice, kept_on FROM night_notices WHERE due_on <= $now", ("$now", now))
            .ConvertAll(kept => (kept.Notice, !HasPlayedSince(connection, kept)));

    /// <summary>Deletes a player's notification that was due, after it was sent or turned out to be unnecessary.</summary>
    public void Settle(SqliteConnection connection, long playerId, long now) =>
        connection.Run("DELETE FROM night_notices WHERE player_id = $player AND due_on <= $now", ("$player", playerId), ("$now", now));

    public void Forget(SqliteConnection connection, long playerId) =>
        connection.Run("DELETE FROM night_notices WHERE player_id = $player", ("$player", playerId));

    private bool HasPlayedSince(SqliteConnection connection, KeptNotice kept) => profiles.Find(connection, kept.Notice.To)?.LastSeen > kept.KeptOn;

    private static KeptNotice Read(SqliteDataReader row) => new(JsonSerializer.Deserialize<Notice>(row.GetString(0))!, row.GetInt64(1));

    private sealed record KeptNotice(Notice Notice, long KeptOn);
}

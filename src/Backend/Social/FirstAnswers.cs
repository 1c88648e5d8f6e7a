using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps for a while what changes were answered with. A game that got no answer repeats its request, and gets the first one.</summary>
internal sealed class FirstAnswers
{
    /// <summary>A game gives up after some seconds.</summary>
    private static readonly TimeSpan _lifetime = TimeSpan.FromMinutes(10);

    public FirstAnswers(Database database) => database.Prepare("""
        CREATE TABLE IF NOT EXISTS first_answers (
            answer_id INTEGER PRIMARY KEY,
            player_id INTEGER NOT NULL,
            request BLOB NOT NULL,
            answer BLOB NOT NULL,
            made_on INTEGER NOT NULL,
            UNIQUE (player_id, request))
        """);

    public JsonObject? Find(SqliteConnection connection, SocialCall call) => call.Body.Fingerprint.Length == 0 ? null : connection.ReadOne(
        row => JsonNode.Parse((byte[])row[0])!.AsObject(), "SELECT answer FROM first_answers WHERE player_id = $player AND request = $request",
        ("$player", call.PlayerId), ("$request", call.Body.Fingerprint));

    public void Keep(SqliteConnection connection, SocialCall call, JsonObject answer)
    {
        if (call.Body.Fingerprint.Length > 0)
        {
            connection.Run(
                "INSERT INTO first_answers (player_id, request, answer, made_on) VALUES ($player, $request, $answer, $now)",
                ("$player", call.PlayerId), ("$request", call.Body.Fingerprint), ("$answer", RawJson.Write(answer)), ("$now", call.Now));
        }
    }

    /// <summary>Forgets those that no game asks for any more; they lie in the order in which they were made.</summary>
    public void Clear(SqliteConnection connection, long now) => connection.Run(
        "DELETE FROM first_answers WHERE answer_id < COALESCE((SELECT answer_id FROM first_answers WHERE made_on > $old ORDER BY answer_id LIMIT 1), 9e18)",
        ("$old", now - (long)_lifetime.TotalSeconds));
}

using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Stores the responses to changes for a while. If a game got no response, it repeats the request and receives the first response, and the change
/// isn't made again.
/// </summary>
internal sealed class FirstAnswers(Database database) : IPlayerData
{
    /// <summary>Games stop retrying after some seconds.</summary>
    private static readonly TimeSpan _lifetime = TimeSpan.FromMinutes(10);

    private const int ClearedAtOnce = 500;

    /// <summary>Games only repeat recent requests, so a few responses are enough, and nobody can fill the disk.</summary>
    private const int MaxPerPlayer = 50;

    /// <summary>Makes a change for a player's game, unless this request was already handled. IsFirst is false for a repeated request.</summary>
    /// <param name="again"><inheritdoc cref="SocialDeed.Again" path="/summary"/></param>
    public Task<(JsonObject Answer, bool IsFirst)> Change(
        long playerId, ServiceCall call, long now, Func<SqliteConnection, JsonObject> work, Func<SqliteConnection, JsonObject>? again = null) =>
        database.Change(connection =>
        {
            if (call.Fingerprint.Length == 0)
            {
                return (work(connection), true);
            }

            var first = connection.ReadOne(
                row => JsonNode.Parse((byte[])row[0])!.AsObject(), "SELECT answer FROM first_answers WHERE player_id = $player AND request = $request",
                ("$player", playerId), ("$request", call.Fingerprint));
            if (first is not null)
            {
                return (again is null ? first : Merge(again(connection), first), false);
            }

            var answer = work(connection);
            var kept = again is null ? answer : Outcome(answer);
            connection.Run(
                "INSERT INTO first_answers (player_id, request, answer, made_on) VALUES ($player, $request, $answer, $now)",
                ("$player", playerId), ("$request", call.Fingerprint), ("$answer", RawJson.Write(kept)), ("$now", now));
            connection.Run(
                """
                DELETE FROM first_answers WHERE player_id = $player AND answer_id <=
                    (SELECT answer_id FROM first_answers WHERE player_id = $player ORDER BY answer_id DESC LIMIT 1 OFFSET $limit)
                """,
                ("$player", playerId), ("$limit", MaxPerPlayer));
            return (answer, true);
        });

    public void Forget(SqliteConnection connection, long playerId) =>
        connection.Run("DELETE FROM first_answers WHERE player_id = $player", ("$player", playerId));

    /// <summary>Deletes old responses, which are stored in the order of their creation.</summary>
    public bool Clear(SqliteConnection connection, long now) => connection.Run(
        "DELETE FROM first_answers WHERE answer_id < (SELECT MIN(answer_id) FROM first_answers) + $count AND made_on < $old",
        ("$count", ClearedAtOnce), ("$old", now - (long)_lifetime.TotalSeconds)) > 0;

    private static JsonObject Outcome(JsonObject answer) =>
        new(answer.Where(member => member.Key is "Successful" or "ErrorCode").Select(member => KeyValuePair.Create(member.Key, member.Value?.DeepClone())));

    private static JsonObject Merge(JsonObject answer, JsonObject more)
    {
        foreach (var (key, value) in more)
        {
            answer[key] = value?.DeepClone();
        }

        return answer;
    }
}

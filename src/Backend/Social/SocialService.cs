/*
 * Answers a request within its player's turn: requires a session, lets the first matching
 * ISocialActions create a deed, and runs it. Reading deeds may commit a First change before they
 * read; changing deeds run through Database or FirstAnswers. Actions added with
 * SocialCall.Afterwards follow at the end.
 */
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Handles the requests of the social service. Each group of actions has a separate class.</summary>
internal sealed class SocialService(Database database, Sessions sessions, FirstAnswers answers, PlayerTurns turns, IEnumerable<ISocialActions> families, TimeProvider time)
    : IJsonService, IDisposable
{
    private readonly SemaphoreSlim _searches = new(2);

    public async Task<JsonObject> Answer(ServiceCall body)
    {
        var call = new SocialCall(body, sessions.Require(body), time);
        using var turn = await turns.Wait(call.PlayerId);
        // Select is lazy, so families after the first match aren't asked.
        var deed = families.Select(family => family.Read(call)).FirstOrDefault(deed => deed is not null)
            ?? throw new RefusedException(ErrorCodes.UnreadableRequest);
        if (!deed.IsChange)
        {
            if (deed.First is { } first && Look(deed.IsFirstNeeded))
            {
                await database.Change(first);
            }

            var found = deed.IsSearch ? await Search(deed) : Look(deed.Do);
            // Needed for reads too, because First may have added actions.
            call.Finish();
            return found;
        }

        var (answer, isFirst) = deed.IsRepeatable
            ? (await database.Change(Do), true)
            : await answers.Change(call.PlayerId, body, call.Now, Do, deed.Again);
        // A repeated request gets its answer again, but its follow-up actions don't run twice.
        if (isFirst)
        {
            call.Finish();
        }

        return answer;

        JsonObject Do(SqliteConnection connection)
        {
            Profiles.See(connection, call.PlayerId, time.GetUtcNow());
            return deed.Do(connection);
        }
    }

    public void Dispose() => _searches.Dispose();

    private async Task<JsonObject> Search(SocialDeed deed)
    {
        // Outside the try block: if waiting fails, no place was taken, and none may be released.
        await _searches.WaitAsync();
        try
        {
            return Look(deed.Do);
        }
        finally
        {
            _searches.Release();
        }
    }

    private T Look<T>(Func<SqliteConnection, T> work)
    {
        using var connection = database.Open();
        return connection.Look(work);
    }
}

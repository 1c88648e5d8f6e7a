using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// The work for a request that has been read and checked. A change runs in a transaction, and only once, even if the game repeats the request: the
/// first response is stored, unless the change itself is repeatable.
/// </summary>
/// <param name="Do">Does the work and returns the response.</param>
/// <param name="IsChange">True if it changes something, false if it only reads.</param>
/// <param name="IsRepeatable">True if a repetition changes nothing more and returns an equivalent response.</param>
internal sealed record SocialDeed(Func<SqliteConnection, JsonObject> Do, bool IsChange, bool IsRepeatable = false)
{
    /// <summary>A change that must be made before reading, or null. It must be repeatable.</summary>
    public Action<SqliteConnection>? First { get; init; }

    /// <summary>
    /// Returns true if <see cref="First"/> is needed. Checking this first is worthwhile, because changes block each other, but reading blocks nobody.
    /// </summary>
    public Func<SqliteConnection, bool> IsFirstNeeded { get; init; } = _ => true;

    /// <summary>
    /// True if the work searches all players or teams. Few searches run at the same time, so that a processor is left for other requests.
    /// </summary>
    public bool IsSearch { get; init; }

    /// <summary>
    /// Recreates the response to a repeated request, so that a long one needn't be stored. Only the first outcome is stored and added to it.
    /// </summary>
    public Func<SqliteConnection, JsonObject>? Again { get; init; }

    public static SocialDeed Change(Func<SqliteConnection, JsonObject> work) => new(work, true);

    /// <summary>Creates a change that can safely be repeated, so that its response needn't be stored. Used for the most frequent requests.</summary>
    public static SocialDeed RepeatableChange(Func<SqliteConnection, JsonObject> work) => new(work, true, true);

    /// <summary>Creates a change without a response.</summary>
    public static SocialDeed Change(Action<SqliteConnection> work) => Change(connection =>
    {
        work(connection);
        return [];
    });

    public static SocialDeed Look(Func<SqliteConnection, JsonObject> work) => new(work, false);

    public static SocialDeed Search(Func<SqliteConnection, JsonObject> work) => new(work, false) { IsSearch = true };

    /// <summary>Returns the response for a refused request. Unlike an exception, it doesn't undo other changes.</summary>
    public static JsonObject Refuse(int errorCode, JsonObject? answer = null)
    {
        answer ??= [];
        answer["Successful"] = false;
        answer["ErrorCode"] = errorCode;
        return answer;
    }
}

using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// What a request comes to after it has been read and checked. A change happens alone and wholly or not at all, and once, however
/// often the game repeats the request: its first answer is kept, unless the deed itself knows what is done already.
/// </summary>
/// <param name="Do">Gives what the answer holds.</param>
/// <param name="IsChange">Otherwise it only reads.</param>
/// <param name="IsRepeatable">Done again, it changes nothing more and answers as well as at first.</param>
internal sealed record SocialDeed(Func<SqliteConnection, JsonObject> Do, bool IsChange, bool IsRepeatable = false)
{
    /// <summary>What a look changes before, if anything; done again, it changes nothing more.</summary>
    public Action<SqliteConnection>? First { get; init; }

    /// <summary>Tells whether there is something to change first. All others wait for each change, and for no look.</summary>
    public Func<SqliteConnection, bool> IsFirstNeeded { get; init; } = _ => true;

    /// <summary>It looks through all players or teams. Few do so at once, so that a processor is left for everybody else.</summary>
    public bool IsSearch { get; init; }

    /// <summary>Answers a repeated request anew, beside its first outcome, where the answer is a long record that is kept already.</summary>
    public Func<SqliteConnection, JsonObject>? Again { get; init; }

    public static SocialDeed Change(Func<SqliteConnection, JsonObject> work) => new(work, true);

    /// <summary>Makes a change that can be repeated without harm, so that its answer needn't be kept. For what games ask most.</summary>
    public static SocialDeed RepeatableChange(Func<SqliteConnection, JsonObject> work) => new(work, true, true);

    /// <summary>Makes a change without an answer.</summary>
    public static SocialDeed Change(Action<SqliteConnection> work) => Change(connection =>
    {
        work(connection);
        return [];
    });

    public static SocialDeed Look(Func<SqliteConnection, JsonObject> work) => new(work, false);

    public static SocialDeed Search(Func<SqliteConnection, JsonObject> work) => new(work, false) { IsSearch = true };

    /// <summary>The answer to what was not done, although something else may have changed.</summary>
    public static JsonObject Refuse(int errorCode, JsonObject? answer = null)
    {
        answer ??= [];
        answer["Successful"] = false;
        answer["ErrorCode"] = errorCode;
        return answer;
    }
}

using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>The matches between players, and those that the game's bots play.</summary>
internal sealed partial class MatchActions(
    SocialSettings settings, MatchStore store, MatchKeeper keeper, MatchView view, Profiles profiles, Bots bots) : ISocialActions
{
    private const string _defaultFormat = "Default";

    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "Match/RefreshMatches" => Refresh(call),
        "Match/FindMatch" => FindMatch(call),
        "Match/CreateCustomMatch" => CreateCustomMatch(call),
        "Match/StartMatch" => StartMatch(call),
        "Match/PassTurn" => PassTurn(call),
        "Match/CompleteMatch" => CompleteMatch(call),
        "Match/ConcedeMatch" => ConcedeMatch(call),
        "Match/ClearRecentMatches" => SocialDeed.Change(connection =>
        {
            store.LeaveEnded(connection, call.PlayerId);
            return WithMyState(connection, call, []);
        }),
        _ => null,
    };

    /// <summary>What a game that starts needs to know of its player's matches.</summary>
    public JsonObject Enter(SqliteConnection connection, SocialCall call)
    {
        var player = store.FindPlayer(connection, call.PlayerId);
        foreach (var (name, score) in call.Body.Parts("DefaultMatchmakingScores").SelectMany(scores => scores.Members().Select(member => (member.Key, scores.Number(member.Key)))).Take(20))
        {
            player.Scores.TryAdd(name, score);
        }

        store.SavePlayer(connection, call.PlayerId, player);
        var state = MatchState(connection, call, bots.All.Keys);
        state["Formats"] = settings.Formats.DeepClone();
        state["ExpiryEnabled"] = true;
        state["ExpirySeconds"] = settings.ExpirySeconds;
        state["ExpiryReminders"] = new JsonArray([.. settings.ExpiryReminders.Select(seconds => JsonValue.Create(seconds))]);
        return state;
    }

    private SocialDeed Refresh(SocialCall call) => SocialDeed.Look(connection => new() { ["MatchState"] = MatchState(connection, call, []) });

    private JsonObject MatchState(SqliteConnection connection, SocialCall call, IEnumerable<long> otherPlayers)
    {
        var matches = store.FindAll(connection, call.PlayerId).FindAll(match => match.Status != MatchRecord.Init || match.ActivePlayer == call.PlayerId);
        var opponents = matches.SelectMany(match => match.Players).Where(id => id != call.PlayerId).Concat(otherPlayers).Distinct();
        return new()
        {
            ["MatchParticipant"] = view.ToJson(call.PlayerId, store.FindPlayer(connection, call.PlayerId), store.FindRunning(connection, call.PlayerId)),
            ["MatchData"] = new JsonObject(matches.Select(match => KeyValuePair.Create(match.MatchId, (JsonNode?)view.ToJson(match, call)))),
            ["PlayerProfiles"] = PlayerActions.ToJson(profiles.FindAll(connection, opponents), call),
        };
    }

    /// <summary>Gives the match that a request is about. Others than those who sit there can't reach it.</summary>
    private MatchRecord RequireMatch(SqliteConnection connection, SocialCall call) =>
        keeper.Find(connection, call.Body.Text("MatchId"), call.Now) is { } match && match.Players.Contains(call.PlayerId)
            ? match : throw new RefusedException(ErrorCodes.WrongMatch);

    private JsonObject Answer(MatchRecord match, SocialCall call) => new() { ["NewMatch"] = view.ToJson(match, call) };

    private JsonObject WithMyState(SqliteConnection connection, SocialCall call, JsonObject answer)
    {
        answer["MyState"] = view.ToJson(call.PlayerId, store.FindPlayer(connection, call.PlayerId), store.FindRunning(connection, call.PlayerId));
        return answer;
    }
}

/*
 * Turns game requests about matches into deeds. Read picks a handler by action name, and the
 * handler puts its database work in a lambda for SocialDeed.Look, which reads, or
 * SocialDeed.Change, which writes. Changes to a match go through Save, which stores it with the
 * keeper and notifies the other players' games later. Changes to the player's own data go through
 * ChangeMyState, which answers with the data as stored. Enter and Tell serve a starting game, and
 * Tell builds on the same MatchState that answers a refresh.
 */
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Handles the requests of games about matches, with other players and with bots.</summary>
internal sealed partial class MatchActions(
    SocialSettings settings, Database database, MatchStore store, MatchKeeper keeper, MatchView view, Profiles profiles, Bots bots,
    Notifications notifications, WordFilter words, DeveloperRights developers, PlayedRecords records, GreatTurns greatTurns, Follows follows, Acquaintances people, Newcomers newcomers, Pushes pushes, TimeProvider time) : ISocialActions
{
    private const string DefaultFormat = "Default";

    /// <summary>How long match lists contain a finished match. Games show it for one day; the rest is for games whose clocks are slow.</summary>
    private static readonly TimeSpan _shownAfterEnd = TimeSpan.FromDays(2);

    /// <summary>
    /// Names are compared exactly, including case, so "match/startmatch" yields null just like an
    /// unknown action.
    /// </summary>
    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "Match/RefreshMatches" => Refresh(call),
        "Match/Register" => Register(call),
        "Match/FindMatch" => FindMatch(call),
        "Match/CreateCustomMatch" => CreateCustomMatch(call),
        "Match/StartMatch" => StartMatch(call),
        "Match/PassTurn" => PassTurn(call),
        "Match/CompleteMatch" => CompleteMatch(call),
        "Match/UpdateMatchState" => UpdateMatchState(call),
        "Match/ConcedeMatch" => ConcedeMatch(call),
        "Match/ExtendMatch" => ExtendMatch(call),
        "Match/DepositStakes" => DepositStakes(call),
        "Match/PostMessage" => PostMessage(call),
        "Match/ClearRecentMatches" => ChangeMyState(call, (connection, _) => store.LeaveEnded(
            connection, call.PlayerId, call.Body.Has("MatchIds") ? call.Body.Texts("MatchIds") : store.FindSeats(connection, call.PlayerId).Select(match => match.Id))),
        "Match/NoteEnds" => SocialDeed.Change(connection =>
        {
            store.CountEnds(connection, call.PlayerId, call.Body.Texts("MatchIds"));
            return [];
        }),
        "Match/ScheduleBotMatch" => ScheduleBotMatch(call),
        "Match/ActivateBotMatch" => ActivateBotMatch(call),
        "Match/RegisterForInvitations" => RegisterForInvitations(call),
        "Match/SendInvitations" => SendInvitations(call),
        "Match/SimulateInvitation" => SimulateInvitation(call),
        "Match/UpdateBlockList" => UpdateBlockList(call),
        "Match/SetMatchLimit" => SetMatchLimit(call),
        "Match/AdminSetELO" => SetScore(call),
        _ => null,
    };

    /// <summary>Called when the player's game starts.</summary>
    public void Enter(SqliteConnection connection, SocialCall call)
    {
        var player = store.FindPlayer(connection, call.PlayerId);
        // A player counts as rated once the score entry exists, whatever its value. For a rated
        // player without new invitations nothing would change, so nothing is saved.
        bool isRated = player.Scores.ContainsKey(Ratings.ScoreName);
        if (isRated && player.InvitesSinceSeen == 0)
        {
            return;
        }

        // The game's default score is only used while the player has no rating, so a later start
        // can't replace an earned one. Without any entry in the request the player stays unrated,
        // and the next start tries again.
        if (!isRated && call.Body.Parts("DefaultMatchmakingScores").FirstOrDefault() is { } scores)
        {
            player.Scores[Ratings.ScoreName] = scores.Has(Ratings.ScoreName) ? Ratings.Start(scores.Int(Ratings.ScoreName)) : Ratings.Of(player);
        }

        player.InvitesSinceSeen = 0;
        store.SavePlayer(connection, call.PlayerId, player);
    }

    /// <summary>Returns everything about the player's matches that a starting game needs.</summary>
    public JsonObject Tell(SqliteConnection connection, SocialCall call)
    {
        // Passing the bots' ids adds their profiles even if the player has no match with them. A
        // refresh passes none.
        var state = MatchState(connection, call, bots.All.Keys);
        // A JSON node can have only one parent, so adding the shared settings node itself would
        // fail from the second answer on.
        state["Formats"] = settings.GameFormats.DeepClone();
        state["ExpiryEnabled"] = true;
        state["ExpirySeconds"] = settings.ExpirySeconds;
        state["ExpiryReminders"] = new JsonArray([.. settings.ExpiryReminders.Select(seconds => JsonValue.Create(seconds))]);
        return state;
    }

    /// <summary>Returns true if one of the players has blocked the other.</summary>
    public bool IsBlocked(SqliteConnection connection, long playerId, long otherId) =>
        store.FindPlayer(connection, playerId).Blocked.Contains(otherId) || store.FindPlayer(connection, otherId).Blocked.Contains(playerId);

    /// <summary>Hides when players were last online, if they have blocked the requesting player.</summary>
    public IEnumerable<Profile> Show(SqliteConnection connection, SocialCall call, IEnumerable<Profile> found)
    {
        // The profiles are gone through twice, first for their ids and then for the result, so a
        // lazy sequence is read only once here.
        var all = found.ToList();
        var hidden = store.FindBlockers(connection, call.PlayerId, all.Select(profile => profile.PlayerId));
        // The copy made by "with" leaves the profile that was passed in unchanged.
        return all.Select(profile => hidden.Contains(profile.PlayerId) ? profile with { LastSeen = 0 } : profile);
    }

    /// <summary>Returns the player's most recent opponents.</summary>
    public IEnumerable<long> FindRecentOpponents(SqliteConnection connection, long playerId) => store.FindPlayer(connection, playerId).RecentPlayers;

    private SocialDeed Refresh(SocialCall call) => SocialDeed.Look(connection => new() { ["MatchState"] = MatchState(connection, call, []) });

    private JsonObject MatchState(SqliteConnection connection, SocialCall call, IEnumerable<long> otherPlayers)
    {
        // The limit is two days, or 172,800 seconds, before the time of the call.
        var matches = store.FindAll(connection, call.PlayerId, call.Now - (long)_shownAfterEnd.TotalSeconds);
        // Each id is paired with the time of the version that this answer contains. Touch always
        // increases that time, so a move made before the pair is stored has a later one.
        var news = matches.Where(match => match.IsNew).Select(match => (match.MatchId, match.LastMoveOn)).ToList();
        if (news.Count > 0)
        {
            // Marking matches as seen is a write, but a refresh only looks, so this gets a change
            // of its own afterwards.
            call.Afterwards(() => database.Change(change => store.See(change, call.PlayerId, news)));
        }

        // Several matches can have the same opponent, and a bot can also be among the other
        // players, hence Distinct.
        var opponents = matches.SelectMany(match => match.PlayerIds).Where(id => id != call.PlayerId).Concat(otherPlayers).Distinct();
        // The participant lists only running matches, the data also ended ones. With A running and
        // B ended but uncounted, the participant has A, the data A and B, and the uncounted ends
        // B.
        return new()
        {
            ["MatchParticipant"] = view.ToJson(
                call.PlayerId, store.FindPlayer(connection, call.PlayerId), matches.Where(match => !match.IsEnded).Select(match => match.MatchId)),
            ["MatchData"] = new JsonObject(matches.Select(match => KeyValuePair.Create(match.MatchId, (JsonNode?)view.ToJson(match, call)))),
            ["UncountedEnds"] = new JsonArray([.. matches.Where(match => match is { IsEnded: true, IsCounted: false }).Select(match => JsonValue.Create(match.MatchId))]),
            ["PlayerProfiles"] = PlayerActions.ToJson(Show(connection, call, profiles.FindAll(connection, opponents)), call),
            ["CanSeatBots"] = true,
        };
    }

    /// <summary>Returns the match in the request. Throws if the player doesn't take part in it.</summary>
    private MatchRecord RequireMatch(SqliteConnection connection, SocialCall call) =>
        keeper.Find(connection, call.Body.Text("MatchId"), call.Now, call.Afterwards) is { } match && match.Players.Contains(call.PlayerId)
            ? match : throw new RefusedException(ErrorCodes.WrongMatch);

    private void Save(SqliteConnection connection, MatchRecord match, SocialCall call)
    {
        // Must be set before the keeper saves, or the stored match would name whoever made the
        // previous change.
        match.ChangedBy = call.PlayerId;
        keeper.Save(connection, match);
        // Notified games request the match, so they must not hear of it before the change is
        // committed. The calling player is left out.
        call.Afterwards(() => keeper.Tell(match, except: call.PlayerId));
    }

    private JsonObject Answer(MatchRecord match, SocialCall call) => new() { ["NewMatch"] = view.ToJson(match, call) };

    /// <summary>
    /// Reads straight from the store, so unlike RequireMatch this doesn't process bot turns or
    /// expired time that have become due.
    /// </summary>
    private JsonObject AnswerAgain(SqliteConnection connection, SocialCall call) =>
        Answer(store.Find(connection, call.Body.Text("MatchId")) ?? throw new RefusedException(ErrorCodes.WrongMatch), call);

    private JsonObject TellPlayer(SqliteConnection connection, long playerId) =>
        view.ToJson(playerId, store.FindPlayer(connection, playerId), store.FindRunning(connection, playerId));

    /// <summary>
    /// Adds to the given answer and returns the same object. The state is read from the store, so
    /// save the player first.
    /// </summary>
    private JsonObject WithMyState(SqliteConnection connection, SocialCall call, JsonObject answer)
    {
        answer["MyState"] = TellPlayer(connection, call.PlayerId);
        return answer;
    }

    /// <summary>Changes the player's data in the match service, and returns it.</summary>
    private SocialDeed ChangeMyState(SocialCall call, Action<SqliteConnection, MatchPlayer> change) => SocialDeed.Change(connection =>
    {
        var player = store.FindPlayer(connection, call.PlayerId);
        // The callback must modify the player it is given. If it loaded and saved its own copy,
        // the save below would overwrite that.
        change(connection, player);
        store.SavePlayer(connection, call.PlayerId, player);
        return WithMyState(connection, call, []);
    });
}

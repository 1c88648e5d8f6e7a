/*
 * Turns the stored teams, members and help requests into the JSON that games read, by combining
 * rows from Teams with the authored rules in the settings. Find describes the player's whole team
 * and passes each open request of a current member through Describe. FindState gives the times of
 * the player's own asking and helping, over the same periods that Rules announces as limits. The
 * class keeps no state between calls, and a null result means that the player has no team or isn't
 * registered.
 */
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Describes teams in the format that their members' games read.</summary>
internal sealed class TeamView(TeamSettings settings, Teams teams, RoomPasses rooms)
{
    /// <summary>The rules, in the format that games read.</summary>
    public JsonObject Rules => new()
    {
        ["AllowNewbieGuilds"] = false,
        ["MaxGuildSizeDefault"] = settings.MaxMembers,
        ["NewbieGuildSize"] = settings.MaxMembers,
        ["TeamRequestConfiguration"] = new JsonObject(settings.Requests.Select(kind => KeyValuePair.Create(kind.Key, (JsonNode?)new JsonObject
        {
            // The receiver is the member who asks, and the clicker is one who helps. FindState
            // looks back over the same AskSeconds and HelpSeconds, so the limits and the reported
            // times must keep using the same settings.
            ["ReceiverLimitCount"] = kind.Value.AskLimit,
            ["ReceiverLimitFreq"] = kind.Value.AskSeconds,
            ["ClickerLimitCount"] = kind.Value.HelpLimit,
            ["ClickerLimitFreq"] = kind.Value.HelpSeconds,
        }))),
    };

    /// <summary>
    /// Builds new nodes on each read, because a JSON node can have only one parent.
    /// </summary>
    public JsonArray Emblems => [.. settings.Emblems.Select(emblem => JsonValue.Create(emblem))];

    /// <summary>Returns the player's own team, or null if there is none.</summary>
    public JsonObject? Find(SqliteConnection connection, SocialCall call)
    {
        // The membership supplies the team's id, and later the role that decides whether
        // applicants are shown.
        if (teams.FindMember(connection, call.PlayerId) is not { } me || teams.Find(connection, me.TeamId) is not { } team)
        {
            return null;
        }

        // One query serves the whole roster. A member without requests gets an empty array, and
        // requests of players who have left the team don't appear, since only current members are
        // looked up.
        var requests = teams.FindOpenRequests(connection, team.TeamId, call.PlayerId).ToLookup(request => request.PlayerId);
        return new()
        {
            ["TeamId"] = team.TeamId,
            ["AppId"] = call.Body.Number("AppId"),
            ["Language"] = team.Language,
            ["TeamName"] = team.Name,
            ["Emblem"] = team.Emblem,
            ["MinLevel"] = team.MinLevel,
            ["MaxCapacity"] = settings.MaxMembers,
            ["NewbieGuild"] = false,
            ["JoinPolicy"] = team.JoinPolicy,
            ["PendingRequests"] = new JsonArray([.. (me.Role >= TeamRole.Officer ? teams.FindApplicants(connection, team.TeamId) : [])
                .Select(id => new JsonObject { ["PlayerId"] = id })]),
            ["TotalProgressionScore"] = team.ProgressionScore,
            ["WeeklyRequestVolume"] = team.RecentRequests,
            ["Roster"] = new JsonArray([.. teams.FindMembers(connection, team.TeamId).Select(member => new JsonObject
            {
                ["PlayerId"] = member.PlayerId,
                ["Role"] = (int)member.Role,
                ["JoinedOn"] = member.JoinedOn,
                ["OutstandingRequests"] = new JsonArray([.. requests[member.PlayerId].Select(Describe)]),
            })]),
        };
    }

    /// <summary>Returns the pass for the chat room of the player's team, or null if the player has no team.</summary>
    public JsonObject? FindRoom(SqliteConnection connection, long playerId) =>
        teams.FindMember(connection, playerId) is { } me && teams.Find(connection, me.TeamId) is { } team ? rooms.Make(playerId, team.Room) : null;

    /// <summary>Returns when the player has asked for help and given it, or null if the player hasn't registered for teams.</summary>
    public JsonObject? FindState(SqliteConnection connection, SocialCall call) => !teams.IsRegistered(connection, call.PlayerId) ? null : new()
    {
        ["RequestState"] = new JsonObject
        {
            ["Types"] = new JsonObject(settings.Requests.Select(kind => KeyValuePair.Create(kind.Key, (JsonNode?)new JsonObject
            {
                // The start is inclusive: with AskSeconds at 3600 and a call at 10000, a request
                // posted at 6400 is listed, but one at 6399 isn't.
                ["RecentSends"] = ToJson(teams.FindAsked(connection, call.PlayerId, kind.Key, call.Now - kind.Value.AskSeconds)),
                ["RecentClicks"] = ToJson(teams.FindHelped(connection, call.PlayerId, kind.Key, call.Now - kind.Value.HelpSeconds)),
            }))),
        },
    };

    /// <summary>
    /// Reads the helpers from the request's Helps without a query, so these must be loaded
    /// beforehand, as FindOpenRequests does.
    /// </summary>
    public JsonObject Describe(HelpRequest request)
    {
        // A stored request can have a type that the settings don't contain. It then gets empty
        // payloads and one helper; a configured maximum of 0 is also raised to 1.
        var rules = settings.Requests.GetValueOrDefault(request.Type);
        return new()
        {
            ["UniqueId"] = request.RequestId,
            ["PlayerId"] = request.PlayerId,
            ["PostedOn"] = request.PostedOn,
            ["ExpiresOn"] = request.ExpiresOn,
            ["Type"] = request.Type,
            ["ClickerPayload"] = rules?.HelperPayload ?? "{}",
            ["ReceiverPayload"] = rules?.AskerPayload ?? "{}",
            ["ClickerMax"] = Math.Max(rules?.MaxHelpers ?? 1, 1),
            ["GameSpecificMetaData"] = request.Meta,
            ["Clickers"] = new JsonArray([.. request.Helps.Select(help => new JsonObject
            {
                ["PlayerId"] = help.PlayerId,
                ["ClickedOn"] = help.HelpedOn,
                ["MetaData"] = help.Meta,
                ["Claimed"] = help.IsClaimed,
            })]),
        };
    }

    private static JsonArray ToJson(IEnumerable<long> times) => [.. times.Select(time => JsonValue.Create(time))];
}

/*
 * Lets members ask their team for help, give it, and collect the rewards. Ask stores a request,
 * Help adds a helper to it and signs the helper's payload, and Claim signs the asker's payload for
 * one helper. Help and Claim sign the request's id, the asker and the helper in the same order.
 * Ask and Help answer through TellRequest, which also sends the request to the other members.
 */
using System.Text.Json.Nodes;

namespace Studio.Backend;

// Requests for help between team members. If a request is repeated because its response was lost, the same signed reward is returned, and games only
// grant it once.
internal sealed partial class TeamActions
{
    private const int MaxMetaLength = 1000;

    private SocialDeed Ask(SocialCall call)
    {
        var (type, rules) = ReadKind(call);
        string meta = ReadMeta(call);
        return SocialDeed.Change(connection =>
        {
            var team = RequireTeam(connection, call.PlayerId);
            // The limit applies to a sliding window: with an AskLimit of 3, a player with three
            // requests in the last AskSeconds is refused a fourth.
            if (teams.FindAsked(connection, call.PlayerId, type, call.Now - rules.AskSeconds).Count >= rules.AskLimit)
            {
                throw new RefusedException(ErrorCodes.NoTeamRight);
            }

            var request = new HelpRequest(Guid.NewGuid().ToString(), call.PlayerId, team.TeamId, type, call.Now, call.Now + rules.OpenSeconds, meta);
            teams.AddRequest(connection, request);
            return TellRequest(call, request, FindOthers(connection, call, team.TeamId));
        });
    }

    private SocialDeed Help(SocialCall call)
    {
        string requestId = call.Body.Text("RequestId");
        string meta = ReadMeta(call);
        return SocialDeed.Change(connection =>
        {
            var team = RequireTeam(connection, call.PlayerId);
            var request = teams.FindRequest(connection, requestId);
            // Requests that are unknown, of another team, the player's own or of a type without
            // rules are refused alike. Past this check, both the request and its rules are set.
            if (request is null || request.TeamId != team.TeamId || request.PlayerId == call.PlayerId || !settings.Requests.TryGetValue(request.Type, out var rules))
            {
                throw new RefusedException(ErrorCodes.UnreadableRequest);
            }

            // A player who has already helped skips the limits and the insertion, so a repeated
            // call is answered even if the request has since expired or filled up.
            if (!request.Helps.Exists(help => help.PlayerId == call.PlayerId))
            {
                if (request.ExpiresOn <= call.Now || request.Helps.Count >= rules.MaxHelpers
                    || teams.FindHelped(connection, call.PlayerId, request.Type, call.Now - rules.HelpSeconds).Count >= rules.HelpLimit)
                {
                    throw new RefusedException(ErrorCodes.NoTeamRight);
                }

                var help = new Help(call.PlayerId, call.Now, meta, IsClaimed: false);
                teams.AddHelp(connection, requestId, help);
                // The loaded request must be updated too, because TellRequest describes this
                // object and doesn't read the database again.
                request.Helps.Add(help);
            }

            var answer = TellRequest(call, request, FindOthers(connection, call, team.TeamId));
            answer["ClickPayload"] = rules.HelperPayload;
            answer["Signature"] = grants.Sign(rules.HelperPayload, requestId, request.PlayerId, call.PlayerId);
            return answer;
        });
    }

    /// <summary>Returns the reward of the player who has asked, for one of the helpers.</summary>
    private SocialDeed Claim(SocialCall call)
    {
        string requestId = call.Body.Text("RequestId");
        long helper = call.Body.Number("ClickingPlayer");
        return SocialDeed.Change(connection =>
        {
            var request = teams.FindRequest(connection, requestId);
            // A missing request gives null here, which differs from every player id, so the later
            // conditions can rely on a request.
            if (request?.PlayerId != call.PlayerId || !request.Helps.Exists(help => help.PlayerId == helper)
                || !settings.Requests.TryGetValue(request.Type, out var rules))
            {
                throw new RefusedException(ErrorCodes.UnreadableRequest);
            }

            teams.Claim(connection, requestId, helper);
            return new() { ["Payload"] = rules.AskerPayload, ["Signature"] = grants.Sign(rules.AskerPayload, requestId, call.PlayerId, helper) };
        });
    }

    private JsonObject TellRequest(SocialCall call, HelpRequest request, List<long> others)
    {
        // Turned into text at once, so the message sent later shows the request as it is now.
        string changed = view.Describe(request).ToJsonString();
        call.Afterwards(() => pushes.Send(SocketMessage.Update("TeamRequest", changed, call.Now, call.PlayerId), others));
        return new() { ["NewRequest"] = view.Describe(request) };
    }

    private (string Type, HelpRules Rules) ReadKind(SocialCall call) =>
        call.Body.Text("RequestType") is var type && settings.Requests.TryGetValue(type, out var rules) ? (type, rules) : throw new RefusedException(ErrorCodes.UnreadableRequest);

    /// <summary>
    /// A text of exactly 1000 characters is accepted; a longer one is refused, not cut.
    /// </summary>
    private static string ReadMeta(SocialCall call) =>
        call.Body.Text("GameSpecificData") is { Length: <= MaxMetaLength } meta ? meta : throw new RefusedException(ErrorCodes.UnreadableRequest);
}

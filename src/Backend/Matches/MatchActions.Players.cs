using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>What the match service stores about a player: blocked players, invitations and ratings.</summary>
internal sealed partial class MatchActions
{
    private const int MaxBlocked = 1000;
    private const int MaxInvitations = 20;
    private const int MaxPendingInvitations = 5;

    /// <summary>
    /// The part of the invitation queue in which the number of players from one home is limited. Players further back wouldn't be invited for hours
    /// anyway.
    /// </summary>
    private const int MaxQueued = 1000;

    /// <summary>Limits how many waiting players one player can invite, so that others can invite them, too.</summary>
    private readonly Attempts _invitations = new(MaxInvitations, TimeSpan.FromMinutes(10), time);
    private readonly SenderAttempts _invitationsOfHome = new(3 * MaxInvitations, TimeSpan.FromMinutes(3), time);
    private static readonly TimeSpan _invitationLifetime = TimeSpan.FromDays(3);

    /// <summary>Gives the player a rating, which is needed to find opponents.</summary>
    private SocialDeed Register(SocialCall call) =>
        ChangeMyState(call, (_, player) => player.Scores.TryAdd(Ratings.ScoreName, Ratings.Of(player)));

    private SocialDeed UpdateBlockList(SocialCall call)
    {
        long other = call.Body.Number("TargetPlayer");
        if (call.Body.Flag("IsAdd"))
        {
            call.Afterwards(() => pushes.Send(PresenceService.Update(call.PlayerId, isOnline: false), other));
        }

        return ChangeMyState(call, (_, player) =>
        {
            player.Blocked.Remove(other);
            if (call.Body.Flag("IsAdd") && other > 0 && other != call.PlayerId)
            {
                if (player.Blocked.Count >= MaxBlocked)
                {
                    throw new RefusedException(ErrorCodes.UnreadableRequest);
                }

                player.Blocked.Add(other);
            }
        });
    }

    private SocialDeed SetMatchLimit(SocialCall call)
    {
        developers.Require();
        return ChangeMyState(call, (_, player) => player.MatchLimit = Math.Max(call.Body.Int("NewMatchLimit"), 0));
    }

    private SocialDeed SetScore(SocialCall call)
    {
        developers.Require();
        return ChangeMyState(call, (_, player) => player.Scores[Ratings.ScoreName] = call.Body.Int("NewELOAmount"));
    }

    /// <summary>Adds the player to the queue for quiet invitations, optionally after a delay.</summary>
    private SocialDeed RegisterForInvitations(SocialCall call)
    {
        int delay = Math.Clamp(call.Body.Int("DelaySeconds"), 0, MaxDelay);
        return SocialDeed.Change(connection =>
        {
            var player = store.FindPlayer(connection, call.PlayerId);
            player.LastQueuedForInvites = call.Now;
            store.SavePlayer(connection, call.PlayerId, player);
            if (!newcomers.HaveShare(connection, store.FindQueued(connection, long.MaxValue, MaxQueued), call.Body.Sender))
            {
                store.Queue(connection, call.PlayerId, call.Now + delay);
            }

            return WithMyState(connection, call, []);
        });
    }

    /// <summary>Invites players from the queue. An invited player is removed from it until they register again.</summary>
    private SocialDeed SendInvitations(SocialCall call)
    {
        int count = Math.Clamp(call.Body.Int("BatchSize"), 0, MaxInvitations);
        var (title, text) = (call.Body.Text("PushNotifTitle"), call.Body.Text("PushNotifText"));
        return SocialDeed.Change(connection =>
        {
            var sender = store.FindPlayer(connection, call.PlayerId);
            sender.LastInviteSent = call.Now;
            store.SavePlayer(connection, call.PlayerId, sender);
            var sent = store.FindQueued(connection, call.Now, count * 2 + 1)
                .FindAll(id => id != call.PlayerId && !IsBlocked(connection, call.PlayerId, id)).Take(count)
                .TakeWhile(_ => _invitations.Take(FormattableString.Invariant($"{call.PlayerId}")) && _invitationsOfHome.Take(call.Body.Sender))
                .Select(id => new JsonObject { ["UniqueId"] = Invite(connection, call, id, title, text), ["ToPlayer"] = id }).ToArray<JsonNode>();
            return WithMyState(connection, call, new() { ["SentInvitations"] = new JsonArray(sent) });
        });
    }

    /// <summary>Lets a bot invite the player, for developers.</summary>
    private SocialDeed SimulateInvitation(SocialCall call)
    {
        developers.Require();
        return SocialDeed.Change(connection =>
        {
            Invite(connection, call, call.PlayerId, "", "", from: ChooseBot(connection, call));
            return WithMyState(connection, call, []);
        });
    }

    private string Invite(SqliteConnection connection, SocialCall call, long playerId, string title, string text, long? from = null)
    {
        var player = store.FindPlayer(connection, playerId);
        var invitation = new PendingInvitation { Id = Guid.NewGuid().ToString(), FromPlayer = from ?? call.PlayerId, SentOn = call.Now };
        player.Invitations.Add(invitation);
        while (player.Invitations.Count > MaxPendingInvitations)
        {
            player.Invitations.RemoveAt(0);
        }

        player.LastInviteReceived = call.Now;
        player.InvitesSinceSeen++;
        store.SavePlayer(connection, playerId, player);
        store.Queue(connection, playerId, null);
        call.Afterwards(() => notifications.Send(new("invitation", playerId, invitation.FromPlayer, call.PlayerId, title, text)));
        return invitation.Id;
    }

    /// <summary>
    /// Uses up an invitation. If it is still valid, marks the match as a result of it, and returns the player who sent it. Otherwise, returns 0.
    /// </summary>
    private long TakeInvitation(SqliteConnection connection, long playerId, string invitationId, MatchRecord match)
    {
        var player = store.FindPlayer(connection, playerId);
        if (player.Invitations.FirstOrDefault(invitation => invitation.Id == invitationId) is not { } invitation)
        {
            return 0;
        }

        player.Invitations.Remove(invitation);
        store.SavePlayer(connection, playerId, player);
        if (invitation.SentOn + (long)_invitationLifetime.TotalSeconds < match.CreatedOn)
        {
            return 0;
        }

        match.InvitationId = invitationId;
        match.WasQuietInvitation = true;
        return invitation.FromPlayer;
    }
}

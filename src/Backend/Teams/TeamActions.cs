/*
 * Maps the team actions of games to deeds and carries out joining, leaving, managing and finding
 * teams. Read picks a handler, which reads the call's body and returns a deed whose callback does
 * the database work. Failed checks mostly throw a RefusedException. Pushes, chat messages and room
 * changes are queued with call.Afterwards, while the lists of their recipients are mostly read
 * within the callback. Handlers that change a team usually call TellOthers for the other members
 * and Tell for the caller's answer.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Handles the requests of games about teams: finding and joining them, and what members may do.</summary>
internal sealed partial class TeamActions(
    TeamSettings settings, SocialSettings social, Teams teams, TeamView view, TeamNews news, Profiles profiles, ChatRooms rooms, GrantSigner grants, WordFilter words,
    Pushes pushes, Newcomers newcomers, TimeProvider time) : ISocialActions
{
    /// <summary>
    /// Caps both the ids in one request for summaries and the results of one search.
    /// </summary>
    private const int MaxTeams = 100;
    /// <summary>
    /// Caps a team's waiting list and the number of players refused in one call.
    /// </summary>
    private const int MaxApplicants = 100;

    /// <summary>Limits how often a player can join or leave teams, because all members are notified each time.</summary>
    private readonly Attempts _joins = new(10, TimeSpan.FromMinutes(10), time);

    /// <summary>Limits the number of joins from one network address, so that one person can't fill the teams.</summary>
    private readonly SenderAttempts _joinsOfHome = new(60, TimeSpan.FromMinutes(5), time);

    /// <summary>
    /// Returns null for an action that isn't about teams.
    /// </summary>
    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "Team/Register" => Register(call),
        "Team/Refresh" => SocialDeed.Look(connection => Tell(connection, call)),
        "Team/Create" => Create(call),
        "Team/Edit" => Edit(call),
        "Team/Join" => Join(call),
        "Team/Leave" => Leave(call),
        "Team/ApproveInvite" => Approve(call),
        "Team/IgnoreInvites" => Ignore(call),
        "Team/KickPlayer" => Kick(call),
        "Team/Abdicate" => Abdicate(call),
        "Team/GetSummaries" => GetSummaries(call),
        "Team/Search" => Search(call),
        "Team/Recommend" => Recommend(call),
        "Team/CreateRequest" => Ask(call),
        "Team/ClickRequest" => Help(call),
        "Team/ClaimRequest" => Claim(call),
        _ => null,
    };

    private SocialDeed Register(SocialCall call) => SocialDeed.Change(connection =>
    {
        teams.Register(connection, call.PlayerId);
        var answer = Tell(connection, call);
        answer["TeamMemberState"] = view.FindState(connection, call);
        return answer;
    });

    /// <summary>
    /// Either adds the player at once or puts them on the waiting list. The limits on joins are
    /// checked last, so calls that fail earlier or end on the waiting list don't use them up.
    /// </summary>
    private SocialDeed Join(SocialCall call)
    {
        long teamId = call.Body.Number("TeamId");
        return SocialDeed.Change(connection =>
        {
            var team = teams.Find(connection, teamId) ?? throw new RefusedException(ErrorCodes.UnreadableRequest);
            if (teams.FindMember(connection, call.PlayerId) is { } me)
            {
                // Joining the current team again gives the normal answer, so a game can repeat the
                // call after a lost response.
                return me.TeamId == teamId ? Tell(connection, call) : throw new RefusedException(ErrorCodes.SecondTeam);
            }

            if (call.Body.Int("Level") < team.MinLevel)
            {
                throw new RefusedException(ErrorCodes.LevelTooLow);
            }

            // Checked before the waiting list, so a full team takes no applications either.
            RequireFreePlace(team);
            // Any one of these conditions sends the player to the waiting list, even if the team
            // is open.
            if (team.JoinPolicy != TeamRecord.OpenPolicy || teams.FindClosed(connection, call.PlayerId).Contains(teamId)
                || newcomers.HaveShare(connection, teams.FindMembers(connection, teamId).Select(member => member.PlayerId), call.Body.Sender))
            {
                // The caller is left out, so an earlier application doesn't block a repeated one:
                // of 100 applicants including the caller, 99 count and the call goes on.
                var others = teams.FindApplicants(connection, teamId).FindAll(id => id != call.PlayerId);
                if (others.Count >= MaxApplicants || newcomers.HaveShare(connection, others, call.Body.Sender))
                {
                    throw new RefusedException(ErrorCodes.TooManyApplicants);
                }

                if (teams.Apply(connection, call.PlayerId, teamId))
                {
                    TellOthers(connection, call, teamId);
                }

                // Waiting is reported as an error code although the application has just been
                // stored, so the code is returned and not thrown.
                return SocialDeed.Refuse(ErrorCodes.WaitingForApproval);
            }

            // The player's own limit comes first; if it is used up, the attempt doesn't count
            // against the address.
            if (!_joins.Take(call.PlayerId.ToString(CultureInfo.InvariantCulture)) || !_joinsOfHome.Take(call.Body.Sender))
            {
                throw new RefusedException(ErrorCodes.JoinedTooOften);
            }

            Join(connection, call, team, call.PlayerId, TeamRole.Member);
            // Write adds the message to the chat history within this transaction; only the action
            // it returns, which sends the message, waits until afterwards.
            call.Afterwards(news.Write(connection, teamId, TeamNews.Joined, call.PlayerId));
            TellOthers(connection, call, teamId);
            return Tell(connection, call);
        });
    }

    /// <summary>
    /// Adds a player to a team. Officers of other teams to which the player has applied are notified that the request is withdrawn.
    /// </summary>
    private void Join(SqliteConnection connection, SocialCall call, TeamRecord team, long playerId, TeamRole role)
    {
        // Must run before the player joins, because joining withdraws the applications that are
        // looked up here. The joined team is skipped, since the callers notify it themselves.
        teams.FindAwaited(connection, playerId).FindAll(id => id != team.TeamId).ForEach(id => TellOthers(connection, call, id));
        teams.Join(connection, team, playerId, role);
    }

    private SocialDeed Leave(SocialCall call) => SocialDeed.Change(connection =>
    {
        // A player without a team gets an empty answer and no error, so leaving twice does no
        // harm.
        if (teams.FindMember(connection, call.PlayerId) is not { } me)
        {
            return [];
        }

        // A leader can leave only as the last member; otherwise Abdicate must come first.
        if (me.Role == TeamRole.Leader && teams.FindMembers(connection, me.TeamId).Count > 1)
        {
            throw new RefusedException(ErrorCodes.LeaderCannotLeave);
        }

        call.Afterwards(news.Write(connection, me.TeamId, TeamNews.Left, call.PlayerId));
        teams.Leave(connection, call.PlayerId);
        TellOthers(connection, call, me.TeamId);
        call.Afterwards(() => rooms.Leave(call.PlayerId, TeamRecord.RoomOf(me.TeamId), "LeaveRoomResult"));
        return [];
    });

    /// <summary>Accepts a player who has applied.</summary>
    private SocialDeed Approve(SocialCall call)
    {
        long playerId = call.Body.Number("PlayerId");
        return SocialDeed.Change(connection =>
        {
            var team = RequireRight(connection, call, TeamRole.Officer);
            // Removes the application and also proves that there was one, so officers can't add
            // players who never applied.
            if (!teams.Dismiss(connection, playerId, team.TeamId))
            {
                throw new RefusedException(ErrorCodes.NotInTeam);
            }

            if (teams.FindMember(connection, playerId) is not null)
            {
                // The player has found another team in the meantime. The application has been
                // removed by now, so this refusal is returned, as for a waiting player in Join.
                return SocialDeed.Refuse(ErrorCodes.SecondTeam);
            }

            RequireFreePlace(team);
            Join(connection, call, team, playerId, TeamRole.Member);
            Tell(connection, call, team, TeamNews.Joined, playerId);
            TellOthers(connection, call, team.TeamId);
            return Tell(connection, call);
        });
    }

    private SocialDeed Ignore(SocialCall call)
    {
        // Duplicates are removed before the cut, so they don't take up any of the 100 places.
        var playerIds = call.Body.Numbers("PlayerIds").Distinct().Take(MaxApplicants).ToList();
        return SocialDeed.Change(connection =>
        {
            var team = RequireRight(connection, call, TeamRole.Officer);
            playerIds.ForEach(id => teams.Refuse(connection, id, team.TeamId));
            TellOthers(connection, call, team.TeamId);
            return Tell(connection, call);
        });
    }

    private SocialDeed Kick(SocialCall call)
    {
        long playerId = call.Body.Number("PlayerId");
        return SocialDeed.Change(connection =>
        {
            var team = RequireRight(connection, call, TeamRole.Officer);
            var member = RequireMember(connection, playerId, team);
            // The caller must rank above the member: officers can remove plain members, and the
            // leader can remove officers too. As equal roles are refused, nobody can remove
            // themselves.
            if (member.Role >= teams.FindMember(connection, call.PlayerId)!.Role)
            {
                throw new RefusedException(ErrorCodes.NoTeamRight);
            }

            // Must come before SendAway: the recipients are read right here, so the removed player
            // is still among them and their game learns of the change.
            TellOthers(connection, call, team.TeamId);
            teams.SendAway(connection, playerId, team.TeamId);
            call.Afterwards(() => rooms.Leave(playerId, TeamRecord.RoomOf(team.TeamId), "KickedFromRoom"));
            Tell(connection, call, team, TeamNews.Removed, playerId);
            return Tell(connection, call);
        });
    }

    /// <summary>Makes another member the leader. The old leader becomes an officer.</summary>
    private SocialDeed Abdicate(SocialCall call)
    {
        long playerId = call.Body.Number("PlayerId");
        return SocialDeed.Change(connection =>
        {
            var team = RequireRight(connection, call, TeamRole.Leader);
            // A leader who names themselves changes nothing and gets the normal answer.
            if (RequireMember(connection, playerId, team).Role < TeamRole.Leader)
            {
                // The old leader steps down first, so the team doesn't have two leaders in
                // between.
                teams.SetRole(connection, call.PlayerId, TeamRole.Officer);
                teams.SetRole(connection, playerId, TeamRole.Leader);
                Tell(connection, call, team, TeamNews.Leads, playerId);
                TellOthers(connection, call, team.TeamId);
            }

            return Tell(connection, call);
        });
    }

    private SocialDeed GetSummaries(SocialCall call)
    {
        var ids = call.Body.Numbers("TeamIds").Distinct().Take(MaxTeams).ToList();
        return SocialDeed.Look(connection => new() { ["TeamSummaries"] = Summarize(connection, call, teams.FindAll(connection, ids)) });
    }

    private SocialDeed Search(SocialCall call)
    {
        string term = call.Body.Text("SearchTerm");
        var (count, offset) = ReadRange(call);
        return SocialDeed.Search(connection => new() { ["Results"] = Summarize(connection, call, teams.Search(connection, term, count, offset)) });
    }

    private SocialDeed Recommend(SocialCall call)
    {
        int level = call.Body.Int("Level");
        var (count, offset) = ReadRange(call);
        return SocialDeed.Search(connection => new()
        {
            ["Results"] = Summarize(
                connection, call, teams.FindOpen(connection, level, LanguageOf(connection, call.PlayerId), settings.MaxMembers, count, offset)),
        });
    }

    /// <summary>
    /// Brings the range within bounds instead of refusing it: a count of 500 becomes 100, and a
    /// negative count or offset becomes 0.
    /// </summary>
    private static (int Count, int Offset) ReadRange(SocialCall call) =>
        (Math.Clamp(call.Body.Int("Count"), 0, MaxTeams), Math.Max(call.Body.Int("Offset"), 0));

    /// <summary>
    /// Looks up the player's applications and closed teams once for the whole list. A closed team
    /// is shown as requiring approval, which matches what Join does with it.
    /// </summary>
    private JsonArray Summarize(SqliteConnection connection, SocialCall call, List<TeamRecord> found)
    {
        var awaited = teams.FindAwaited(connection, call.PlayerId);
        var closed = teams.FindClosed(connection, call.PlayerId);
        return [.. found.Select(team => team.ToSummary(settings.MaxMembers, awaited.Contains(team.TeamId), closed.Contains(team.TeamId)))];
    }

    /// <summary>
    /// Falls back to "en-US" if the player has no profile or its language is empty.
    /// </summary>
    private string LanguageOf(SqliteConnection connection, long playerId) =>
        profiles.Find(connection, playerId) is { Language.Length: > 0 } profile ? profile.Language : "en-US";

    /// <summary>Returns the player's current team and the pass for its chat room.</summary>
    private JsonObject Tell(SqliteConnection connection, SocialCall call)
    {
        var answer = new JsonObject();
        // Without a team the answer stays empty; games get neither key.
        if (view.Find(connection, call) is { } team)
        {
            answer["NewTeam"] = team;
            answer["ChatRoom"] = view.FindRoom(connection, call.PlayerId);
        }

        return answer;
    }

    /// <summary>Announces in the team's chat what a member has done to another player, and notifies that player.</summary>
    private void Tell(SqliteConnection connection, SocialCall call, TeamRecord team, string happened, long playerId)
    {
        call.Afterwards(news.Write(connection, team.TeamId, happened, playerId));
        call.Afterwards(() => news.Notify(team, happened, playerId, by: call.PlayerId));
    }

    /// <summary>Notifies the games of all other members, which then request the team again.</summary>
    private void TellOthers(SqliteConnection connection, SocialCall call, long teamId)
    {
        // The members are read now and the push is sent later, so it matters whether a caller
        // changes the membership before or after this call.
        var others = FindOthers(connection, call, teamId);
        call.Afterwards(() => pushes.SendUpdate("Team", FormattableString.Invariant($"{teamId}"), others));
    }

    /// <summary>
    /// Leaves out the caller, whose game gets the change in the answer.
    /// </summary>
    private List<long> FindOthers(SqliteConnection connection, SocialCall call, long teamId) =>
        [.. teams.FindMembers(connection, teamId).Select(member => member.PlayerId).Where(id => id != call.PlayerId)];

    private TeamRecord RequireTeam(SqliteConnection connection, long playerId) =>
        teams.FindMember(connection, playerId) is { } me && teams.Find(connection, me.TeamId) is { } team ? team : throw new RefusedException(ErrorCodes.NotInTeam);

    /// <summary>
    /// Roles are compared by rank, so a leader passes where an officer is required. RequireTeam has
    /// already thrown if the caller isn't a member, so the second lookup finds one.
    /// </summary>
    private TeamRecord RequireRight(SqliteConnection connection, SocialCall call, TeamRole role)
    {
        var team = RequireTeam(connection, call.PlayerId);
        return teams.FindMember(connection, call.PlayerId)!.Role >= role ? team : throw new RefusedException(ErrorCodes.NoTeamRight);
    }

    /// <summary>
    /// A player in another team is refused just like one without a team, so officers and leaders
    /// can act only on their own members.
    /// </summary>
    private TeamMember RequireMember(SqliteConnection connection, long playerId, TeamRecord team) =>
        teams.FindMember(connection, playerId) is { } member && member.TeamId == team.TeamId ? member : throw new RefusedException(ErrorCodes.NotInTeam);

    /// <summary>
    /// Relies on the MemberCount in the record, so pass one that was read in the same transaction,
    /// before the new member is added.
    /// </summary>
    private void RequireFreePlace(TeamRecord team)
    {
        if (team.MemberCount >= settings.MaxMembers)
        {
            throw new RefusedException(ErrorCodes.TeamFull);
        }
    }
}

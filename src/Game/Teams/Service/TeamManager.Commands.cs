namespace Studio.Game;

// Requests to the team service. An answer that changes the player's team is applied before it is returned to the caller.
public sealed partial class TeamManager
{
    private const int DefaultCount = 100;

    /// <summary>Registers the player for teams.</summary>
    public async Task<bool> DoRegistration(int progressionScore) =>
        Enabled && (await Post("Register", new() { ["ProgressionScore"] = progressionScore })).Successful;

    /// <summary>
    /// Loads the current state of the player's team. Only one refresh runs at a time. Calls made meanwhile cause one more refresh after it.
    /// </summary>
    public Task<bool> RefreshMyTeam()
    {
        _isOld = true;
        return _refresh is { IsCompleted: false } ? _refresh : _refresh = RefreshWhileOld();
    }

    public Task<bool> ApproveJoinRequest(TeamJoinRequest request) => PostFor("ApproveInvite", request.PlayerId);

    public Task<bool> KickPlayer(TeamMember member) => PostFor("KickPlayer", member.PlayerId);

    /// <summary>Makes another member the leader.</summary>
    public Task<bool> AbdicateLeadershipTo(TeamMember member) => PostFor("Abdicate", member.PlayerId);

    public async Task<bool> IgnoreJoinRequests(IEnumerable<TeamJoinRequest> requests) =>
        (await Post("IgnoreInvites", new() { ["PlayerIds"] = requests.Select(request => request.PlayerId).ToList() })).Successful;

    /// <summary>Joins a team, or applies if an officer must approve. Returns 0 if the player has joined, else an error code.</summary>
    public async Task<int> JoinTeam(long teamId, int level, int progressionScore) =>
        CodeOf(await Post("Join", new() { ["TeamId"] = teamId, ["Level"] = level, ["ProgressionScore"] = progressionScore }));

    /// <summary>Returns 0 or an error code.</summary>
    public async Task<int> CreateTeam(string teamName, int progressionScore, string emblem, TeamJoinPolicy joinPolicy, int minLevel, int myLevel) => CodeOf(
        await Post("Create", new()
        {
            ["TeamName"] = teamName,
            ["MinLevel"] = minLevel,
            ["Emblem"] = emblem,
            ["ProgressionScore"] = progressionScore,
            ["MyLevel"] = myLevel,
            ["JoinPolicy"] = ToJson(joinPolicy),
        }));

    /// <summary>Returns 0 or an error code.</summary>
    public async Task<int> EditTeam(string teamName, string emblem, TeamJoinPolicy joinPolicy, int minLevel, int myLevel) => CodeOf(await Post("Edit", new()
    {
        ["TeamName"] = teamName,
        ["MinLevel"] = minLevel,
        ["Emblem"] = emblem,
        ["MyLevel"] = myLevel,
        ["JoinPolicy"] = ToJson(joinPolicy),
    }));

    public async Task<bool> LeaveTeam(int progressionScore) => (await Post("Leave", new() { ["ProgressionScore"] = progressionScore })).Successful;

    /// <summary>Returns null if the service doesn't answer.</summary>
    public Task<List<TeamSummary>?> GetTeamSummaries(IEnumerable<long> teamIds) => List("GetSummaries", new() { ["TeamIds"] = teamIds.ToList() });

    public Task<List<TeamSummary>?> DoSearch(string searchTerm, int count = DefaultCount, int offset = 0) =>
        List("Search", new() { ["SearchTerm"] = searchTerm, ["Count"] = count, ["Offset"] = offset });

    /// <summary>Returns teams that the player could join.</summary>
    public Task<List<TeamSummary>?> DoRecommend(int level, int count = DefaultCount, int offset = 0) =>
        List("Recommend", new() { ["Level"] = level, ["Count"] = count, ["Offset"] = offset });

    /// <summary>Asks the other members of the team for help.</summary>
    public async Task<TeamReply> CreateRequest(string requestType, string? metaData)
    {
        var reply = await Post("CreateRequest", new() { ["RequestType"] = requestType, ["GameSpecificData"] = metaData }, ReadRequest);
        _updates++;
        return reply;
    }

    /// <summary>Helps a member.</summary>
    public async Task<TeamReply> ClickRequest(TeamMember owner, TeamMemberRequest request, string? metaData)
    {
        var arguments = new Dictionary<string, object?>
        {
            ["RequestType"] = request.Type,
            ["GameSpecificData"] = metaData,
            ["RequestId"] = request.UniqueId,
            ["OwningPlayerId"] = owner.PlayerId,
        };
        var reply = await Post("ClickRequest", arguments, (reply, json) =>
        {
            ReadRequest(reply, json);
            ReadPayload(reply, json, "ClickPayload");
        });
        if (reply.NewRequest is { } updated)
        {
            AddOrUpdateRequest(updated);
        }

        return reply;
    }

    /// <summary>Claims the gift for one player's help. Returns null if there is nothing to claim.</summary>
    public async Task<TeamReply?> ClaimRequest(TeamMemberRequest request, long clickingPlayerId, string? metaData)
    {
        if (request.Clickers.GetValueOrDefault(clickingPlayerId) is not { Claimed: false } clicker)
        {
            _log.Error("Failed to claim request, the player has not helped or was claimed for");
            return null;
        }

        // Prevents a second claim while this one is pending.
        clicker.Claimed = true;
        var arguments = new Dictionary<string, object?>
        {
            ["ClickingPlayer"] = clickingPlayerId,
            ["GameSpecificData"] = metaData,
            ["RequestId"] = request.UniqueId,
        };
        var reply = await Post("ClaimRequest", arguments, (reply, json) => ReadPayload(reply, json, "Payload"));
        clicker.Claimed = reply.Successful;
        if (MyTeam?.GetMember(request.PlayerId)?.GetTeamMemberRequest(request.UniqueId)?.Clickers.GetValueOrDefault(clickingPlayerId) is { } current)
        {
            // The team was loaded again meanwhile, which has replaced the objects.
            current.Claimed = reply.Successful;
        }

        _updates++;
        return reply;
    }

    private static int CodeOf(ServiceReply reply) => reply.Successful ? ServiceErrorCodes.OK : reply.ErrorCode;

    private static int ToJson(TeamJoinPolicy policy) => policy == TeamJoinPolicy.TeamPolicyApproval ? 1 : 0;

    private static void ReadRequest(TeamReply reply, Dictionary<string, object?> json)
    {
        if (reply.Successful)
        {
            reply.NewRequest = TeamMemberRequest.Parse(json.SafeGetDict("NewRequest") ?? throw new FormatException("NewRequest")) ?? throw new FormatException("NewRequest");
        }
    }

    private static void ReadPayload(TeamReply reply, Dictionary<string, object?> json, string key)
    {
        if (reply.Successful)
        {
            reply.Payload = json.SafeGetString(key);
            reply.Signature = json.SafeGetString("Signature");
        }
    }

    private async Task<bool> RefreshWhileOld()
    {
        bool isDone = false;
        while (_isOld)
        {
            _isOld = false;
            isDone = Enabled && (await Post("Refresh")).Successful;
        }

        return isDone;
    }

    private async Task<bool> PostFor(string action, long playerId) => (await Post(action, new() { ["PlayerId"] = playerId })).Successful;

    private async Task<List<TeamSummary>?> List(string action, Dictionary<string, object?> arguments)
    {
        string key = action == "GetSummaries" ? "TeamSummaries" : "Results";
        var reply = await Post(action, arguments, (reply, json) => reply.Teams = MatchParticipant.ReadAll(json, key, TeamSummary.Parse));
        return reply.Successful ? reply.Teams : null;
    }

    private Task<TeamReply> Post(string action, Dictionary<string, object?> arguments, Action<TeamReply, Dictionary<string, object?>> read) =>
        social.PostCommand(new ServiceCommand<TeamReply>("Team") { Query = new() { ["TeamAction"] = action }, Arguments = arguments, Read = read });

    /// <summary>
    /// Sends a request that can change the player's team. Answers can arrive in the wrong order, so the team is refreshed if it was updated while
    /// this request was pending.
    /// </summary>
    private async Task<TeamReply> Post(string action, Dictionary<string, object?>? arguments = null)
    {
        int known = _updates;
        bool isOvertaken = false;
        var reply = await Post(action, arguments ?? [], (reply, json) =>
        {
            isOvertaken = known != _updates;
            ReadMyTeam(reply, json, action, isOvertaken);
        });
        if (reply.Successful && isOvertaken)
        {
            if (action == "Refresh")
            {
                _isOld = true;
            }
            else
            {
                await RefreshMyTeam();
            }
        }
        else if (!reply.Successful && action is not ("Refresh" or "Register"))
        {
            // The game's copy of the team may be outdated.
            RefreshMyTeam().WrapErrors();
        }

        return reply;
    }

    private void ReadMyTeam(TeamReply reply, Dictionary<string, object?> json, string action, bool isOvertaken)
    {
        if (isOvertaken)
        {
            // The team in this answer may be outdated.
        }
        else if (json.SafeGetDict("NewTeam") is { } raw)
        {
            UpdateMyTeam(Team.Parse(raw) ?? throw new FormatException("NewTeam"), action);
        }
        else if (reply.Successful && action is ("Refresh" or "Leave"))
        {
            UpdateMyTeam(null, action);
        }

        if (json.SafeGetDict("ChatRoom") is { } room && ChatRoomMembership.Parse(room) is { } membership)
        {
            JoinTeamChat(membership);
        }

        if (action == "Register" && reply.Successful)
        {
            UpdateMyState(TeamMemberState.Parse(json.SafeGetDict("TeamMemberState") ?? throw new FormatException("TeamMemberState")));
        }
    }
}

namespace Studio.Game;

// What the service can be asked about teams. An answer that changes the player's team is taken in before whoever asked gets it.
public sealed partial class TeamManager
{
    private const int DefaultCount = 100;

    /// <summary>Lets the player take part in teams.</summary>
    public async Task<bool> DoRegistration(int progressionScore) =>
        Enabled && (await Post("Register", new() { ["ProgressionScore"] = progressionScore })).Successful;

    /// <summary>Asks for the player's team as it is now. The service is asked one at a time: what changes meanwhile needs one more question.</summary>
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

    /// <summary>Joins a team, or asks to come in where somebody has to approve. Gives 0, or why the player is not in it.</summary>
    public async Task<int> JoinTeam(long teamId, int level, int progressionScore) =>
        CodeOf(await Post("Join", new() { ["TeamId"] = teamId, ["Level"] = level, ["ProgressionScore"] = progressionScore }));

    /// <summary>Gives 0, or why there is no new team.</summary>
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

    /// <summary>Gives 0, or why nothing has changed.</summary>
    public async Task<int> EditTeam(string teamName, string emblem, TeamJoinPolicy joinPolicy, int minLevel, int myLevel) => CodeOf(await Post("Edit", new()
    {
        ["TeamName"] = teamName,
        ["MinLevel"] = minLevel,
        ["Emblem"] = emblem,
        ["MyLevel"] = myLevel,
        ["JoinPolicy"] = ToJson(joinPolicy),
    }));

    public async Task<bool> LeaveTeam(int progressionScore) => (await Post("Leave", new() { ["ProgressionScore"] = progressionScore })).Successful;

    /// <summary>Gives null when the service doesn't answer.</summary>
    public Task<List<TeamSummary>?> GetTeamSummaries(IEnumerable<long> teamIds) => List("GetSummaries", new() { ["TeamIds"] = teamIds.ToList() });

    public Task<List<TeamSummary>?> DoSearch(string searchTerm, int count = DefaultCount, int offset = 0) =>
        List("Search", new() { ["SearchTerm"] = searchTerm, ["Count"] = count, ["Offset"] = offset });

    /// <summary>Asks for teams that the player could join.</summary>
    public Task<List<TeamSummary>?> DoRecommend(int level, int count = DefaultCount, int offset = 0) =>
        List("Recommend", new() { ["Level"] = level, ["Count"] = count, ["Offset"] = offset });

    /// <summary>Asks the others of the team for help.</summary>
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

    /// <summary>Takes what there is for the help of one player; null when there is nothing to take.</summary>
    public async Task<TeamReply?> ClaimRequest(TeamMemberRequest request, long clickingPlayerId, string? metaData)
    {
        if (request.Clickers.GetValueOrDefault(clickingPlayerId) is not { Claimed: false } clicker)
        {
            _log.Error("Failed to claim request, the player has not helped or was claimed for");
            return null;
        }

        // A second tap meanwhile finds it claimed.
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
            // The team was sent anew meanwhile.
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
    /// Sends what may change the player's team. Answers overtake each other, and nobody knows which of them is newer: after another
    /// one has come meanwhile, the team is asked for anew.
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
            // The team may be another one than the game thinks.
            RefreshMyTeam().WrapErrors();
        }

        return reply;
    }

    private void ReadMyTeam(TeamReply reply, Dictionary<string, object?> json, string action, bool isOvertaken)
    {
        if (isOvertaken)
        {
            // What it says of the team may be old.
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

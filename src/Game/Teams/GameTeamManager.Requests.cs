namespace Studio.Game;

// Requests for help between the members of a team.
public sealed partial class GameTeamManager
{
    /// <summary>How long the player can claim the gift for a team mate's help, in seconds.</summary>
    public const int MaxClickDisplaySeconds = 1209600;

    private readonly HashSet<string> _requestsBeingClicked = [];
    private readonly HashSet<string> _requestsBeingClaimed = [];
    private readonly HashSet<string> _requestsClickedThisSession = [];

    /// <summary>The number of unclaimed gifts for the player's own requests.</summary>
    public int NumOutstandingClicks => MyRequests.SelectMany(request => request.Clickers.Values)
        .Count(clicker => !clicker.Claimed && GameTime.Now.ToUnixTime() - clicker.ClickedOn < MaxClickDisplaySeconds);

    private List<TeamMemberRequest> MyRequests => MyTeam?.GetMember(GameState.Player.Id)?.OutstandingRequests ?? [];

    private static TeamMemberRequestState? RequestState => ServiceLocator.Social.Profiles.Me?.TeamState?.RequestState;

    private static long Now => (long)GameTime.Now.ToUnixTime();

    public bool IsBeingClicked(TeamMemberRequest request) => _requestsBeingClicked.Contains(request.UniqueId);

    public bool IsBeingClaimed(TeamMemberRequest request, long teamMemberId) =>
        _requestsBeingClaimed.Contains(TeamGift.KeyOf(request.UniqueId, teamMemberId));

    /// <summary>Returns the seconds until the player can ask for this kind of help again, or 0 if they can do so now.</summary>
    public long SecondsUntilNextSend(string requestType)
    {
        if (Service.GetRequestConfiguration(requestType) is not { ReceiverLimitCount: > 0 } rules)
        {
            return MaxClickDisplaySeconds;
        }

        // The service may have accepted a request although its answer was lost. In that case the request is only found in the team.
        var posted = MyRequests.Where(request => request.Type == requestType).Select(request => request.PostedOn);
        var noted = RequestState?.StateByType.GetValueOrDefault(requestType)?.RecentSends ?? [];
        var recent = new[] { posted, noted }.Select(times => times.Where(sent => sent > Now - rules.ReceiverLimitFreq).ToList()).MaxBy(times => times.Count)!;
        return recent.Count < rules.ReceiverLimitCount ? 0 : recent.Order().ElementAt(recent.Count - rules.ReceiverLimitCount) + rules.ReceiverLimitFreq - Now;
    }

    /// <summary>Returns whether the player has reached the limit for helping.</summary>
    public bool IsOnClickCoolDown(string requestType) => Service.GetRequestConfiguration(requestType) is not { } rules
        || (RequestState?.CountClicksSince(requestType, Now - rules.ClickerLimitFreq) ?? 0) >= rules.ClickerLimitCount;

    /// <summary>Returns whether the player can help. After the service has refused it once, the player can't try again in this session.</summary>
    public bool CanClickRequest(TeamMemberRequest request) =>
        request.PlayerId != GameState.Player.Id && request.Clickers.Count < request.ClickersMax && !request.Clickers.ContainsKey(GameState.Player.Id)
        && !_requestsClickedThisSession.Contains(request.UniqueId) && MyTeam?.GetMember(request.PlayerId) is not null;

    /// <summary>Asks the team for help.</summary>
    public async Task<TeamReply> PostTeamRequest(string requestType)
    {
        if (!HasRegistered)
        {
            _nextRegistration = double.NegativeInfinity;
            await RegisterIfRequired();
        }

        var known = MyRequests.Select(request => request.UniqueId).ToHashSet();
        var reply = await Service.CreateRequest(requestType, null);
        if (!reply.Successful && await Service.RefreshMyTeam() && MyRequests.Find(request => request.Type == requestType && !known.Contains(request.UniqueId)) is { } posted)
        {
            // The request was created; only the answer was lost.
            reply = new() { Successful = true, NewRequest = posted };
        }

        if (reply is { Successful: true, NewRequest: { } request })
        {
            RequestState?.RecordSend(requestType, Now);
            if (MyTeam?.GetMember(GameState.Player.Id) is { } me && me.GetTeamMemberRequest(request.UniqueId) is null)
            {
                me.OutstandingRequests.Add(request);
            }

            Stats.Count(StatsAction.teams_request_create, (StatsProp.request_type, request.Type));
        }

        return reply;
    }

    /// <summary>Helps a team mate, and grants the player's reward for it.</summary>
    public async Task<PlayerCommandResult> ClickRequest(TeamMemberRequest request)
    {
        if (MyTeam?.GetMember(request.PlayerId) is not { } owner)
        {
            _log.Info($"Ignored the request of player {request.PlayerId}, who is no longer in the team");
            return PlayerCommandResult.Error("The player who asked is not in the team");
        }

        if (!_requestsClickedThisSession.Add(request.UniqueId))
        {
            return PlayerCommandResult.Error("The player has already helped");
        }

        _requestsBeingClicked.Add(request.UniqueId);
        try
        {
            var reply = await Service.ClickRequest(owner, request, null);
            if (!reply.Successful || reply.Payload.Length == 0)
            {
                if (reply.ErrorCode == ServiceErrorCodes.RequestTimedOutErrorCode)
                {
                    // The answer was lost, so the player can try again. The service counts the help once and returns the same reward.
                    _requestsClickedThisSession.Remove(request.UniqueId);
                }

                return PlayerCommandResult.Error($"Click request failed: {reply.ErrorCode}");
            }

            RequestState?.RecordClick(request.Type, Now);
            Stats.Count(StatsAction.teams_request_donate, (StatsProp.request_type, request.Type));
            return await RecordRequestClickedCommand.Create(request.UniqueId, reply.Payload, request.PlayerId, reply.Signature).Enqueue();
        }
        finally
        {
            _requestsBeingClicked.Remove(request.UniqueId);
        }
    }

    /// <summary>Claims the gift for one team mate's help. It can be repeated after an error, since each gift is granted only once.</summary>
    public async Task<PlayerCommandResult> ClaimRequest(TeamMemberRequest request, long clickingPlayerId)
    {
        string key = TeamGift.KeyOf(request.UniqueId, clickingPlayerId);
        if (!_requestsBeingClaimed.Add(key))
        {
            return PlayerCommandResult.Error("The gift is already being claimed");
        }

        try
        {
            var reply = await Service.ClaimRequest(request, clickingPlayerId, null);
            if (reply is not { Successful: true })
            {
                return PlayerCommandResult.Error($"Claim request failed: {reply?.ErrorCode}");
            }

            Stats.Count(StatsAction.teams_request_claim, (StatsProp.request_type, request.Type));
            return await RecordRequestClaimedCommand.Create(request.UniqueId, reply.Payload, clickingPlayerId, reply.Signature).Enqueue();
        }
        finally
        {
            _requestsBeingClaimed.Remove(key);
        }
    }

    /// <summary>
    /// Claims gifts and rewards that the service has recorded, but that are missing in the player record, because the answer was lost or the game was
    /// closed before saving. The service returns the same gift again.
    /// </summary>
    private async Task TakeMissedGifts()
    {
        var player = GameState.Player;
        foreach (var request in (MyTeam?.Roster ?? []).SelectMany(member => member.OutstandingRequests).ToList())
        {
            if (request.PlayerId == player.Id)
            {
                foreach (var clicker in request.Clickers.Values.Where(clicker => clicker.Claimed && Lacks(request, clicker.PlayerId)).ToList())
                {
                    clicker.Claimed = false;
                    await ClaimRequest(request, clicker.PlayerId);
                }
            }
            else if (request.Clickers.ContainsKey(player.Id) && Lacks(request, request.PlayerId))
            {
                await ClickRequest(request);
            }
        }

        bool Lacks(TeamMemberRequest request, long otherId) => !player.RecentRequestsClicked.Contains(TeamGift.KeyOf(request.UniqueId, otherId));
    }
}

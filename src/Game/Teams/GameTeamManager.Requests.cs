namespace Studio.Game;

// The help that members ask of each other and give.
public sealed partial class GameTeamManager
{
    /// <summary>How long the player can take a gift for somebody's help, in seconds.</summary>
    public const int MaxClickDisplaySeconds = 1209600;

    private readonly HashSet<string> _requestsBeingClicked = [];
    private readonly HashSet<string> _requestsBeingClaimed = [];
    private readonly HashSet<string> _requestsClickedThisSession = [];

    /// <summary>How many answers to the player's requests for help bring something that was not taken yet.</summary>
    public int NumOutstandingClicks => MyRequests.SelectMany(request => request.Clickers.Values)
        .Count(clicker => !clicker.Claimed && GameTime.Now.ToUnixTime() - clicker.ClickedOn < MaxClickDisplaySeconds);

    private List<TeamMemberRequest> MyRequests => MyTeam?.GetMember(GameState.Player.Id)?.OutstandingRequests ?? [];

    private static TeamMemberRequestState? RequestState => ServiceLocator.Social.Profiles.Me?.TeamState?.RequestState;

    private static long Now => (long)GameTime.Now.ToUnixTime();

    public bool IsBeingClicked(TeamMemberRequest request) => _requestsBeingClicked.Contains(request.UniqueId);

    public bool IsBeingClaimed(TeamMemberRequest request, long teamMemberId) =>
        _requestsBeingClaimed.Contains(TeamGift.KeyOf(request.UniqueId, teamMemberId));

    /// <summary>How long the player has to wait before they may ask for that kind of help again; 0 when they may.</summary>
    public long SecondsUntilNextSend(string requestType)
    {
        if (Service.GetRequestConfiguration(requestType) is not { ReceiverLimitCount: > 0 } rules)
        {
            return MaxClickDisplaySeconds;
        }

        // The service may have heard a request whose answer was lost: the team shows it.
        var posted = MyRequests.Where(request => request.Type == requestType).Select(request => request.PostedOn);
        var noted = RequestState?.StateByType.GetValueOrDefault(requestType)?.RecentSends ?? [];
        var recent = new[] { posted, noted }.Select(times => times.Where(sent => sent > Now - rules.ReceiverLimitFreq).ToList()).MaxBy(times => times.Count)!;
        return recent.Count < rules.ReceiverLimitCount ? 0 : recent.Order().ElementAt(recent.Count - rules.ReceiverLimitCount) + rules.ReceiverLimitFreq - Now;
    }

    /// <summary>The player has helped as often as they may for now.</summary>
    public bool IsOnClickCoolDown(string requestType) => Service.GetRequestConfiguration(requestType) is not { } rules
        || (RequestState?.CountClicksSince(requestType, Now - rules.ClickerLimitFreq) ?? 0) >= rules.ClickerLimitCount;

    /// <summary>The player could help. Whoever was refused once in a run has to leave it at that.</summary>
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
            // Only the answer was lost.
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

    /// <summary>Helps a team mate, and gives the player what there is for it.</summary>
    public async Task<PlayerCommandResult> ClickRequest(TeamMemberRequest request)
    {
        if (MyTeam?.GetMember(request.PlayerId) is not { } owner)
        {
            _log.Info($"Player {request.PlayerId} is no longer in the team, and needs no help");
            return PlayerCommandResult.Error("Who asked is not in the team");
        }

        if (!_requestsClickedThisSession.Add(request.UniqueId))
        {
            return PlayerCommandResult.Error("The player has helped already");
        }

        _requestsBeingClicked.Add(request.UniqueId);
        try
        {
            var reply = await Service.ClickRequest(owner, request, null);
            if (!reply.Successful || reply.Payload.Length == 0)
            {
                if (reply.ErrorCode == ServiceErrorCodes.RequestTimedOutErrorCode)
                {
                    // Nobody has answered. The service counts the help once, and gives the same for it.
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

    /// <summary>Gives the player what there is for the help of one team mate. What fails can be tried again: it is given once.</summary>
    public async Task<PlayerCommandResult> ClaimRequest(TeamMemberRequest request, long clickingPlayerId)
    {
        string key = TeamGift.KeyOf(request.UniqueId, clickingPlayerId);
        if (!_requestsBeingClaimed.Add(key))
        {
            return PlayerCommandResult.Error("The gift is on its way");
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
    /// The service knows of help and of taken gifts that the player's record lacks: the answer was lost, or the game ended before it
    /// was saved. The same question brings the same gift.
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

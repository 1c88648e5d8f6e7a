namespace Studio.Game;

/// <summary>
/// Teams as the game's screens use them: the player's own team, joining, creating and leading one, and requests for help between members. It also
/// sends the player's level and score to the service.
/// </summary>
public sealed partial class GameTeamManager : IUpdateable
{
    private const int MostFound = 100;

    /// <summary>How long to wait before the next attempt if the services can't be reached.</summary>
    private const double RetrySeconds = 30;

    private static readonly Logger _log = Logger.For<GameTeamManager>();

    /// <summary>Set while it isn't certain whether a team that the player wanted to create exists.</summary>
    private const string FoundingFlag = "team_founding";

    private Player? _player;
    private double _nextRegistration = double.NegativeInfinity;
    private bool _isPaying;

    /// <summary>Raised when a member asks for help.</summary>
    public event Action<TeamMember, TeamMemberRequest>? OnNewRequestPosted;

    /// <summary>Raised when players have helped a member.</summary>
    public event Action<TeamMember, TeamMemberRequest, List<RequestClicker>>? OnNewRequestClickers;

    /// <summary>Raised when the player's team has changed or was refreshed. Null if the player is in no team.</summary>
    public event Action<Team?>? OnCurrentTeamUpdated;

    public TeamManager Service => ServiceLocator.Social.Teams;

    /// <summary>Whether the services support teams.</summary>
    public bool Enabled => Service.Enabled;

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureTeams);

    public bool HasRegistered => Service.HasRegistered;

    public Team? MyTeam => Service.MyTeam;

    public TeamTuning? Tuning => GameState.Player.Tuning.Teams;

    /// <summary>The emblems that a team can have, by name.</summary>
    public IReadOnlyList<string> EmblemOptions => Service.EmblemOptions;

    /// <summary>The player's role in the team.</summary>
    public TeamRole MyRole => MyTeam?.GetRole(GameState.Player.Id) ?? TeamRole.NotAMember;

    public bool CurrentPlayerIsAtLeastOfficer => MyRole >= TeamRole.Officer;

    /// <summary>Whether the player can edit the team and hand over its leadership.</summary>
    public bool IsLeader => MyRole >= TeamRole.Admin;

    /// <summary>The seconds between two refreshes of the team. They are more frequent for members of a team.</summary>
    public float UpdateFrequencySeconds => MyTeam is { IsNewbieGuild: false } ? 120 : 600;

    /// <summary>The player's progress as other players see it. Teams can require a minimum level.</summary>
    private static int Level => GameState.Player.PlayerLevel;

    private static int Score => GameState.Player.GetResourceValue(KnownETs.ScoreCurrency, GameTime.Now, includeExpiring: true);

    public void Init()
    {
        Service.OnCurrentTeamUpdated += HandleTeamUpdated;
        Service.OnNewRequestPosted += (member, request) => OnNewRequestPosted?.Invoke(member, request);
        Service.OnNewRequestClickers += (member, request, clickers) => OnNewRequestClickers?.Invoke(member, request, clickers);
        ServiceLocator.Social.Chat.OnTeamNotified += ShowNotice;
        UpdateManager.Instance.Register(this);
        _player = GameState.Player;
        _player.Subscribe(CommandProcessedModelEvent.Case, OnPlayerCommandProcessed);
        RegisterIfRequired().WrapErrors();
        FilterInvalidInvitesIfNeeded().WrapErrors();
        PayForTeam().WrapErrors();
        TakeMissedGifts().WrapErrors();
    }

    /// <summary>Called when the game closes or restarts, which creates a new manager.</summary>
    public void OnDestroy() => _player?.Unsubscribe(CommandProcessedModelEvent.Case, OnPlayerCommandProcessed);

    public void Update()
    {
        RegisterIfRequired().WrapErrors();
        Refresh().WrapErrors();
    }

    /// <summary>Loads the current state of the player's team.</summary>
    public Task Refresh() => Service.RefreshMyTeam();

    /// <summary>
    /// Registers the player for teams, once the feature is unlocked and the services can be reached. Returns false if no attempt was made.
    /// </summary>
    public async Task<bool> RegisterIfRequired()
    {
        if (!Enabled || HasRegistered || !IsUnlocked || GameApp.Current.Clock.RealTime < _nextRegistration)
        {
            return false;
        }

        _nextRegistration = double.PositiveInfinity;
        await Service.DoRegistration(Score);
        _nextRegistration = GameApp.Current.Clock.RealTime + RetrySeconds;
        return true;
    }

    /// <summary>Returns whether the player can join the team, or at least apply.</summary>
    public bool CanJoinTeam(TeamSummary team) =>
        !(ServiceLocator.Social.Profiles.Me?.GuildId > 0) && team.MinLevel <= Level && !team.IsAwaiting && team.JoinPolicy != TeamJoinPolicy.TeamPolicyClosed
        && team.TeamMemberCount < team.TeamMemberCapacity;

    /// <summary>
    /// Creates a team, which has a price. Returns 0 or an error code. A flag is saved first, so that the price is still paid later if the answer is
    /// lost or the game closes.
    /// </summary>
    public async Task<int> CreateTeam(string teamName, string emblem, TeamJoinPolicy policy, int minLevel)
    {
        await SetFlagCommand.Create(FoundingFlag, 1).Enqueue();
        ServiceLocator.SimulationManager.ForceSave();
        await ServiceLocator.SimulationManager.WaitUntilSaved();
        int code = await Service.CreateTeam(teamName, Score, emblem, policy, minLevel, Level);
        if (code == ServiceErrorCodes.OK || !await Service.RefreshMyTeam())
        {
            return code;
        }

        if (IsLeader)
        {
            return ServiceErrorCodes.OK;
        }

        if (code != ServiceErrorCodes.RequestTimedOutErrorCode)
        {
            await SetFlagCommand.Create(FoundingFlag, 0).Enqueue();
        }

        return code;
    }

    /// <summary>Returns 0 or an error code.</summary>
    public Task<int> EditTeam(string teamName, string emblem, TeamJoinPolicy policy, int minLevel) =>
        Service.EditTeam(teamName, emblem, policy, minLevel, Level);

    /// <summary>Joins a team, or applies to join it.</summary>
    /// <param name="team">The team to join.</param>
    /// <param name="source">Where the player found it.</param>
    /// <returns>
    /// 0 if the player has joined, <see cref="TeamErrorCodes.WaitingForApproval"/> if the application is pending, or another error code.
    /// </returns>
    public async Task<int> JoinTeam(TeamSummary team, string source)
    {
        int code = await Service.JoinTeam(team.TeamId, Level, Score);
        if (code == TeamErrorCodes.WaitingForApproval)
        {
            Stats.Count(StatsAction.teams_join_request, Stats.GetTeamStatsProps(team, source));
            return code;
        }

        return await IsDone(code == ServiceErrorCodes.OK, () => MyTeam?.TeamId == team.TeamId) ? ServiceErrorCodes.OK : code;
    }

    public async Task<bool> LeaveTeam() => await IsDone(await Service.LeaveTeam(Score), () => MyTeam is null);

    public async Task<bool> KickPlayer(TeamMember teamMember) =>
        await IsDone(await Service.KickPlayer(teamMember), () => MyTeam is { } team && team.GetMember(teamMember.PlayerId) is null);

    public async Task<bool> AbdicateLeadershipTo(TeamMember teamMember) =>
        await IsDone(await Service.AbdicateLeadershipTo(teamMember), () => MyTeam?.GetRole(teamMember.PlayerId) >= TeamRole.Admin);

    public async Task<bool> ApproveJoinRequest(TeamJoinRequest request) =>
        await IsDone(await Service.ApproveJoinRequest(request), () => MyTeam?.GetMember(request.PlayerId) is not null);

    public Task<bool> IgnoreJoinRequests(IEnumerable<TeamJoinRequest> requests) => Service.IgnoreJoinRequests(requests);

    /// <summary>Returns the public data of a team, or null if the team no longer exists or the service doesn't answer.</summary>
    public async Task<TeamSummary?> GetTeamSummary(long teamId) => (await Service.GetTeamSummaries([teamId]))?.FirstOrDefault();

    /// <summary>Finds teams by a part of their name. Returns null if the service doesn't answer.</summary>
    public Task<List<TeamSummary>?> Search(string searchTerm) => Service.DoSearch(searchTerm, MostFound);

    /// <summary>Finds teams that the player could join. Returns null if the service doesn't answer.</summary>
    public async Task<List<TeamSummary>?> Recommend() => (await Service.DoRecommend(Level, MostFound))?.FindAll(team => team.TeamId != MyTeam?.TeamId);

    /// <summary>Sends a canned message to the team. Each member sees it in their own language.</summary>
    public string? SendGenericTeamsChat(LocalizationBlob locBlob, ChatMessageSubType messageSubType) =>
        ServiceLocator.Chat.TeamChat?.SendLocalizedTypedUserMessage(locBlob, messageSubType);

    /// <summary>
    /// Returns whether an action has succeeded. If it seems to have failed, only the answer may have been lost, so the refreshed team is checked.
    /// </summary>
    private async Task<bool> IsDone(bool isSuccessful, Func<bool> looksDone) => isSuccessful || (await Service.RefreshMyTeam() && looksDone());

    /// <summary>
    /// Pays for a team that the player has created. If the player isn't the leader, no team was created and only the flag is cleared.
    /// </summary>
    private async Task PayForTeam()
    {
        if (!_isPaying && MyTeam is not null && GameState.Player.GetFlag(FoundingFlag, 0) > 0)
        {
            _isPaying = true;
            var settled = SetFlagCommand.Create(FoundingFlag, 0);
            await PlayerCommand.EnqueueTogether(IsLeader ? [RecordTeamCreatedCommand.Create(), settled] : [settled]);
            _isPaying = false;
        }
    }

    /// <summary>
    /// Shows a notification about the team, except during a tutorial. Tapping it opens the team dialog, if the dialogs that are open can be closed.
    /// </summary>
    private static void ShowNotice(string title, string text)
    {
        if (ServiceLocator.UXScripts.ActiveScript is null)
        {
            NotificationBanner.Show(new(GameApp.Current.Clock.UtcNow, title, text, "", ""), () =>
            {
                if (LobbyScreenView.Current is not null && ServiceLocator.UI.TopmostDialog is not TeamDialog && ServiceLocator.UI.TryLeaveDialogs() && LobbyScreenView.HasAttention)
                {
                    TeamDialog.Display().WrapErrors();
                }
            }).WrapErrors();
        }
    }

    private void HandleTeamUpdated(Team? team)
    {
        PayForTeam().WrapErrors();
        OnCurrentTeamUpdated?.Invoke(team);
        FilterInvalidInvitesIfNeeded().WrapErrors();
    }

    private void OnPlayerCommandProcessed(ModelEvent evt) => RegisterIfRequired().WrapErrors();

    /// <summary>Removes join requests of players who have joined another team meanwhile.</summary>
    private async Task FilterInvalidInvitesIfNeeded()
    {
        if (!CurrentPlayerIsAtLeastOfficer || MyTeam is not { PendingRequests: { Count: > 0 } waiting })
        {
            return;
        }

        var profiles = await ServiceLocator.Social.Profiles.LoadPlayerProfiles(waiting.Select(request => request.PlayerId), anew: true);
        var settled = waiting.FindAll(request => profiles.GetValueOrDefault(request.PlayerId)?.GuildId > 0);
        if (settled.Count > 0)
        {
            await IgnoreJoinRequests(settled);
        }
    }
}

namespace Studio.Game;

/// <summary>
/// What the game's screens need of teams: the player's own, how they join, found and lead one, and the help that members ask of each
/// other. It tells the service what it must know of the player.
/// </summary>
public sealed partial class GameTeamManager : IUpdateable
{
    private const int MostFound = 100;

    /// <summary>Services that could not be reached are asked again after so long.</summary>
    private const double RetrySeconds = 30;

    private static readonly Logger _log = Logger.For<GameTeamManager>();

    /// <summary>The player has asked for a new team, and it is not known yet whether it is there.</summary>
    private const string FoundingFlag = "team_founding";

    private Player? _player;
    private double _nextRegistration = double.NegativeInfinity;
    private bool _isPaying;

    /// <summary>A member asks for help.</summary>
    public event Action<TeamMember, TeamMemberRequest>? OnNewRequestPosted;

    /// <summary>Tells that others have helped a member.</summary>
    public event Action<TeamMember, TeamMemberRequest, List<RequestClicker>>? OnNewRequestClickers;

    /// <summary>The player's team has changed, or was sent anew; null for none.</summary>
    public event Action<Team?>? OnCurrentTeamUpdated;

    public TeamManager Service => ServiceLocator.Social.Teams;

    /// <summary>The services have teams.</summary>
    public bool Enabled => Service.Enabled;

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureTeams);

    public bool HasRegistered => Service.HasRegistered;

    public Team? MyTeam => Service.MyTeam;

    public TeamTuning? Tuning => GameState.Player.Tuning.Teams;

    /// <summary>The emblems that a team can have, by name.</summary>
    public IReadOnlyList<string> EmblemOptions => Service.EmblemOptions;

    /// <summary>What the player may do in the team.</summary>
    public TeamRole MyRole => MyTeam?.GetRole(GameState.Player.Id) ?? TeamRole.NotAMember;

    public bool CurrentPlayerIsAtLeastOfficer => MyRole >= TeamRole.Officer;

    /// <summary>The player can change the team, and hand it over.</summary>
    public bool IsLeader => MyRole >= TeamRole.Admin;

    /// <summary>The seconds between two looks at the team: few for its members.</summary>
    public float UpdateFrequencySeconds => MyTeam is { IsNewbieGuild: false } ? 120 : 600;

    /// <summary>What others see of the player's progress. Teams ask for it of those who come in.</summary>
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

    /// <summary>The game ends or starts anew: there will be another manager.</summary>
    public void OnDestroy() => _player?.Unsubscribe(CommandProcessedModelEvent.Case, OnPlayerCommandProcessed);

    public void Update()
    {
        RegisterIfRequired().WrapErrors();
        Refresh().WrapErrors();
    }

    /// <summary>Asks for the team as it is now.</summary>
    public Task Refresh() => Service.RefreshMyTeam();

    /// <summary>Lets the player take part in teams, as soon as these are open and the services can be reached. Tells whether it has tried.</summary>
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

    /// <summary>The player could come into a team, or at least ask.</summary>
    public bool CanJoinTeam(TeamSummary team) =>
        !(ServiceLocator.Social.Profiles.Me?.GuildId > 0) && team.MinLevel <= Level && !team.IsAwaiting && team.JoinPolicy != TeamJoinPolicy.TeamPolicyClosed
        && team.TeamMemberCount < team.TeamMemberCapacity;

    /// <summary>
    /// Founds a team, which costs something. Gives 0, or why there is none. The game notes first what it asks for: should the answer be lost,
    /// or the game end, it pays when it sees the team.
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

    /// <summary>Gives 0, or why nothing has changed.</summary>
    public Task<int> EditTeam(string teamName, string emblem, TeamJoinPolicy policy, int minLevel) =>
        Service.EditTeam(teamName, emblem, policy, minLevel, Level);

    /// <summary>Joins a team, or asks to come in.</summary>
    /// <param name="team">Which one.</param>
    /// <param name="source">Where the player found it.</param>
    /// <returns>0 for a new member, <see cref="TeamErrorCodes.WaitingForApproval"/> for who has to wait, or why it failed.</returns>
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

    /// <summary>What everybody may see of a team; null when it is gone or the service doesn't answer.</summary>
    public async Task<TeamSummary?> GetTeamSummary(long teamId) => (await Service.GetTeamSummaries([teamId]))?.FirstOrDefault();

    /// <summary>Finds teams by a part of their names; null when the service doesn't answer.</summary>
    public Task<List<TeamSummary>?> Search(string searchTerm) => Service.DoSearch(searchTerm, MostFound);

    /// <summary>Finds teams that the player could join; null when the service doesn't answer.</summary>
    public async Task<List<TeamSummary>?> Recommend() => (await Service.DoRecommend(Level, MostFound))?.FindAll(team => team.TeamId != MyTeam?.TeamId);

    /// <summary>Says ready-made words to the team. Each member reads them in their own language.</summary>
    public string? SendGenericTeamsChat(LocalizationBlob locBlob, ChatMessageSubType messageSubType) =>
        ServiceLocator.Chat.TeamChat?.SendLocalizedTypedUserMessage(locBlob, messageSubType);

    /// <summary>An answer can be lost on its way: then the team shows what has become of it.</summary>
    private async Task<bool> IsDone(bool isSuccessful, Func<bool> looksDone) => isSuccessful || (await Service.RefreshMyTeam() && looksDone());

    /// <summary>A team that the player has founded is there. Whoever is in another one has founded none.</summary>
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

    /// <summary>A tap leads to the team's screen, or to other teams, also from another dialog; who is in the middle of something stays there.</summary>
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

    /// <summary>Removes requests to join of players who have found another team meanwhile.</summary>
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

namespace Studio.Game;

/// <summary>
/// What the game's screens need of teams: the player's own, how they join, found and lead one, and the help that members ask of each
/// other. It tells the service what it must know of the player.
/// </summary>
public sealed partial class GameTeamManager : IUpdateable
{
    private const int MostFound = 100;

    private static readonly Logger _log = Logger.For<GameTeamManager>();

    private Player? _player;
    private bool _didRegister;

    /// <summary>A member asks for help.</summary>
    public event Action<TeamMember, TeamMemberRequest>? OnNewRequestPosted;

    /// <summary>Others have helped a member.</summary>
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

    /// <summary>Who is in a team wants to know what happens there.</summary>
    public float UpdateFrequencySeconds => MyTeam is { IsNewbieGuild: false } ? 120 : 600;

    /// <summary>What others see of the player's progress. Teams ask for it of those who come in.</summary>
    private static int Level => GameState.Player.PlayerLevel;

    private static int Score => GameState.Player.GetResourceValue(KnownETs.ScoreCurrency, GameTime.Now, includeExpiring: true);

    public void Init()
    {
        Service.OnCurrentTeamUpdated += HandleTeamUpdated;
        Service.OnNewRequestPosted += (member, request) => OnNewRequestPosted?.Invoke(member, request);
        Service.OnNewRequestClickers += (member, request, clickers) => OnNewRequestClickers?.Invoke(member, request, clickers);
        UpdateManager.Instance.Register(this);
        _player = GameState.Player;
        _player.Subscribe(CommandProcessedModelEvent.Case, OnPlayerCommandProcessed);
        RegisterIfRequired().WrapErrors();
        FilterInvalidInvitesIfNeeded().WrapErrors();
        TakeMissedGifts().WrapErrors();
    }

    /// <summary>The game ends or starts anew: there will be another manager.</summary>
    public void OnDestroy() => _player?.Unsubscribe(CommandProcessedModelEvent.Case, OnPlayerCommandProcessed);

    public void Update() => Refresh().WrapErrors();

    /// <summary>Asks for the team as it is now.</summary>
    public Task Refresh() => Service.RefreshMyTeam();

    /// <summary>Lets the player take part in teams, as soon as these are open and once in a run. Tells whether it has tried.</summary>
    public async Task<bool> RegisterIfRequired()
    {
        if (_didRegister || !Enabled || HasRegistered || !IsUnlocked)
        {
            return false;
        }

        _didRegister = true;
        await Service.DoRegistration(Score);
        return true;
    }

    /// <summary>The player could come into a team, or at least ask.</summary>
    public bool CanJoinTeam(TeamSummary team) =>
        !(ServiceLocator.Social.Profiles.Me?.GuildId > 0) && team.MinLevel <= Level && !team.IsAwaiting && team.JoinPolicy != TeamJoinPolicy.TeamPolicyClosed
        && team.TeamMemberCount < team.TeamMemberCapacity;

    /// <summary>Founds a team, which costs something. Gives 0, or why there is none.</summary>
    public async Task<int> CreateTeam(string teamName, string emblem, TeamJoinPolicy policy, int minLevel)
    {
        int code = await Service.CreateTeam(teamName, Score, emblem, policy, minLevel, Level);
        if (code == ServiceErrorCodes.OK)
        {
            RecordTeamCreatedCommand.Create().Enqueue().WrapErrors();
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
        }

        return code;
    }

    public Task<bool> LeaveTeam() => Service.LeaveTeam(Score);

    public Task<bool> KickPlayer(TeamMember teamMember) => Service.KickPlayer(teamMember);

    public Task<bool> AbdicateLeadershipTo(TeamMember teamMember) => Service.AbdicateLeadershipTo(teamMember);

    public Task<bool> ApproveJoinRequest(TeamJoinRequest request) => Service.ApproveJoinRequest(request);

    public Task<bool> IgnoreJoinRequests(IEnumerable<TeamJoinRequest> requests) => Service.IgnoreJoinRequests(requests);

    /// <summary>What everybody may see of a team; null when it is gone or the service doesn't answer.</summary>
    public async Task<TeamSummary?> GetTeamSummary(long teamId) => (await Service.GetTeamSummaries([teamId]))?.FirstOrDefault();

    /// <summary>Finds teams by a part of their names; null when the service doesn't answer.</summary>
    public Task<List<TeamSummary>?> Search(string searchTerm) => Service.DoSearch(searchTerm, MostFound);

    /// <summary>Finds teams that the player could join; null when the service doesn't answer.</summary>
    public Task<List<TeamSummary>?> Recommend() => Service.DoRecommend(Level, MostFound);

    /// <summary>Says ready-made words to the team. Each member reads them in their own language.</summary>
    public void SendGenericTeamsChat(LocalizationBlob locBlob, ChatMessageSubType messageSubType) =>
        ServiceLocator.Chat.TeamChat?.SendLocalizedTypedUserMessage(locBlob, messageSubType);

    private void HandleTeamUpdated(Team? team)
    {
        OnCurrentTeamUpdated?.Invoke(team);
        FilterInvalidInvitesIfNeeded().WrapErrors();
    }

    private void OnPlayerCommandProcessed(ModelEvent evt) => RegisterIfRequired().WrapErrors();

    /// <summary>Who has found another team meanwhile no longer wants to come into this one.</summary>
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

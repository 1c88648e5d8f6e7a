namespace Studio.Game;

/// <summary>
/// The client of the team service, with its configuration, the player's own team and the members' requests for help. Answers and messages from the
/// services keep the team up to date.
/// </summary>
public sealed partial class TeamManager(SocialManager social)
{
    private static readonly Logger _log = Logger.For<TeamManager>();

    /// <summary>Counts the updates of the player's team, whether from the service or made locally.</summary>
    private int _updates;

    private Task<bool>? _refresh;
    private bool _isOld;

    /// <summary>Raised when the player's team has changed or was refreshed. Null if the player is in no team.</summary>
    public event Action<Team?>? OnCurrentTeamUpdated;

    public event Action<TeamMemberState>? OnTeamMemberStateUpdated;

    /// <summary>Raised when a member asks for help.</summary>
    public event Action<TeamMember, TeamMemberRequest>? OnNewRequestPosted;

    /// <summary>Raised when players have helped a member.</summary>
    public event Action<TeamMember, TeamMemberRequest, List<RequestClicker>>? OnNewRequestClickers;

    /// <summary>Whether the service supports teams.</summary>
    public bool Enabled { get; private set; }

    public TeamConfiguration? Configuration { get; private set; }

    public Team? MyTeam { get; private set; }

    /// <summary>The emblems that a team can have, by the name of their picture.</summary>
    public List<string> EmblemOptions { get; } = [];

    /// <summary>Null if the player hasn't registered for teams.</summary>
    public TeamMemberState? MyState => social.Profiles.Me?.TeamState;

    public bool HasRegistered => MyState is not null;

    public void Init(InitSocialResult result)
    {
        if (!result.RawResponse.ContainsKey("TeamConfiguration"))
        {
            return;
        }

        Configuration = result.RawResponse.SafeGetDict("TeamConfiguration") is { } raw ? TeamConfiguration.Parse(raw) : null;
        foreach (object? option in result.RawResponse.SafeGetList("TeamEmblemOptions") ?? [])
        {
            if (option is string { Length: > 0 } emblem)
            {
                EmblemOptions.Add(emblem);
            }
            else
            {
                _log.Error("Emblem wasn't a string?");
            }
        }

        if (EmblemOptions.Count == 0)
        {
            _log.Error("No valid emblem options available, disabling teams");
            return;
        }

        Enabled = Configuration is not null;
        MyTeam = Enabled && result.RawResponse.SafeGetDict("MyTeam") is { } team ? Team.Parse(team) : null;
    }

    public TeamRequestConfiguration? GetRequestConfiguration(string requestType) => Configuration?.RequestConfigurations.GetValueOrDefault(requestType);

    /// <summary>Replaces the player's team with the one from the service.</summary>
    /// <param name="team">Null if the player is in no team.</param>
    /// <param name="source">The action whose answer contained the team, for the statistics.</param>
    public void UpdateMyTeam(Team? team, string source)
    {
        if (team is null && MyTeam is { } left)
        {
            _log.Info("The player is no longer in a team");
            LogTeamLeave(left, source);
        }
        else if (team is not null && MyTeam is null)
        {
            LogTeamJoin(team, source);
        }

        MyTeam = team;
        _updates++;
        social.Profiles.UpdatePlayerProfilesFromTeam(team);
        OnCurrentTeamUpdated?.Invoke(team);
    }

    public void UpdateMyState(TeamMemberState state)
    {
        if (social.Profiles.Me is { } me)
        {
            me.TeamState = state;
        }

        OnTeamMemberStateUpdated?.Invoke(state);
    }

    public void JoinTeamChat(ChatRoomMembership room)
    {
        if (social.Chat.Enabled)
        {
            social.Chat.JoinRoomIfRequired(room);
        }
    }

    /// <summary>Adds a member's request for help, or its new helpers. Events are only raised for changes.</summary>
    public void AddOrUpdateRequest(TeamMemberRequest request)
    {
        if (MyTeam?.GetMember(request.PlayerId) is not { } member)
        {
            return;
        }

        if (member.GetTeamMemberRequest(request.UniqueId) is not { } known)
        {
            member.OutstandingRequests.Add(request);
            _updates++;
            OnNewRequestPosted?.Invoke(member, request);
            return;
        }

        var news = request.Clickers.Values.Where(clicker => known.Clickers.TryAdd(clicker.PlayerId, clicker)).ToList();
        if (news.Count > 0)
        {
            _updates++;
            OnNewRequestClickers?.Invoke(member, known, news);
        }
    }

    /// <summary>Handles a message about a member's request for help.</summary>
    public void ProcessTeamRequestUpdate(ChatMessage message)
    {
        if (MyTeam?.GetMember(message.SentBy) is null)
        {
            // The message may be late: the member or the player may have left the team.
            _log.Info($"Ignored a team request update from player {message.SentBy}, who is not in this player's team");
        }
        else if (Json.ReadObject(message.GameMetaData) is not { } raw)
        {
            _log.Error("Failed to process team request update, couldn't json parse the payload");
        }
        else if (TeamMemberRequest.Parse(raw) is { } request)
        {
            AddOrUpdateRequest(request);
        }
    }

    private static void LogTeamJoin(Team team, string source) => Stats.Count(StatsAction.teams_join, Stats.GetTeamStatsProps(team.ToSummary(), source));

    private static void LogTeamLeave(Team team, string source) => Stats.Count(StatsAction.teams_leave, Stats.GetTeamStatsProps(team.ToSummary(), source));
}

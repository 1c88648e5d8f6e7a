namespace Studio.Game;

/// <summary>
/// The client of teams: the rules of the service, the player's own team and what members ask of each other. The team is kept current
/// by the service's answers and by what it says over the open line.
/// </summary>
public sealed partial class TeamManager(SocialManager social)
{
    private static readonly Logger _log = Logger.For<TeamManager>();

    /// <summary>How often the player's team has been told, or something in it has changed here.</summary>
    private int _updates;

    private Task<bool>? _refresh;
    private bool _isOld;

    /// <summary>The player's team has changed, or was sent anew; null for none.</summary>
    public event Action<Team?>? OnCurrentTeamUpdated;

    public event Action<TeamMemberState>? OnTeamMemberStateUpdated;

    /// <summary>A member asks for help.</summary>
    public event Action<TeamMember, TeamMemberRequest>? OnNewRequestPosted;

    /// <summary>Tells that others have helped a member.</summary>
    public event Action<TeamMember, TeamMemberRequest, List<RequestClicker>>? OnNewRequestClickers;

    /// <summary>The service has teams.</summary>
    public bool Enabled { get; private set; }

    public TeamConfiguration? Configuration { get; private set; }

    public Team? MyTeam { get; private set; }

    /// <summary>The emblems that a team can have, by the names of their pictures.</summary>
    public List<string> EmblemOptions { get; } = [];

    /// <summary>Null for a player who has not registered for teams.</summary>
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

    /// <summary>Takes over the player's team as the service tells it.</summary>
    /// <param name="team">Null for none.</param>
    /// <param name="source">The action that told of it.</param>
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

    /// <summary>Takes in a member's request for help, or who has helped since. Only news are told.</summary>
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

    /// <summary>The service tells of a member's request.</summary>
    public void ProcessTeamRequestUpdate(ChatMessage message)
    {
        if (MyTeam?.GetMember(message.SentBy) is null)
        {
            // It can be late: one of the two may have left the team meanwhile.
            _log.Info($"Player {message.SentBy} asks or helps in a team, but is not in this player's");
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

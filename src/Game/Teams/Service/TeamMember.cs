namespace Studio.Game;

/// <summary>A member of a team.</summary>
public sealed class TeamMember
{
    private static readonly Logger _log = Logger.For<TeamMember>();

    public long PlayerId { get; private init; }

    public TeamRole Role { get; private init; }

    /// <summary>When the member joined, in Unix seconds.</summary>
    public long JoinedOn { get; private init; }

    public string GameSpecificData { get; private init; } = "";

    /// <summary>The member's requests for help.</summary>
    public List<TeamMemberRequest> OutstandingRequests { get; private init; } = [];

    /// <summary>Invalid members are logged but returned, because they still count as members.</summary>
    public static TeamMember Parse(Dictionary<string, object?> raw)
    {
        var member = new TeamMember
        {
            PlayerId = raw.SafeGetLong("PlayerId"),
            Role = (TeamRole)Math.Max(raw.SafeGetInt("Role"), (int)TeamRole.Member),
            JoinedOn = raw.SafeGetLong("JoinedOn"),
            GameSpecificData = raw.SafeGetString("GameSpecificData"),
            OutstandingRequests = MatchParticipant.ReadAll(raw, "OutstandingRequests", TeamMemberRequest.Parse),
        };
        if (member.PlayerId < 1)
        {
            _log.Error("Failed to load player id for team member");
        }

        return member;
    }

    public TeamMemberRequest? GetTeamMemberRequest(string uniqueId) => OutstandingRequests.Find(request => request.UniqueId == uniqueId);
}

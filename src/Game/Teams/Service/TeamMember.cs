namespace Studio.Game;

/// <summary>A player in a team.</summary>
public sealed class TeamMember
{
    private static readonly Logger _log = Logger.For<TeamMember>();

    public long PlayerId { get; private init; }

    public TeamRole Role { get; private init; }

    /// <summary>When the member joined, in Unix seconds.</summary>
    public long JoinedOn { get; private init; }

    public string GameSpecificData { get; private init; } = "";

    /// <summary>The help that the member has asked for.</summary>
    public List<TeamMemberRequest> OutstandingRequests { get; private init; } = [];

    /// <summary>A member who can't be read still takes up a place in the team.</summary>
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

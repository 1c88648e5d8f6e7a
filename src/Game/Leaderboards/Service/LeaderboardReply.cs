namespace Studio.Game;

/// <summary>The service's answer to one or more queries.</summary>
public sealed class LeaderboardReply : ServiceReply
{
    public List<LeaderboardQueryResponse> Results { get; } = [];
}

namespace Studio.Game;

/// <summary>Brings the answers to some queries.</summary>
public sealed class LeaderboardReply : ServiceReply
{
    public List<LeaderboardQueryResponse> Results { get; } = [];
}

namespace Studio.Game;

/// <summary>
/// A reply of the match service. It contains the current match and the service's data about the player, even if the request was refused.
/// </summary>
public sealed class MatchReply : ServiceReply
{
    public Match? NewMatch { get; set; }

    public MatchParticipant? MyParticipant { get; set; }

    /// <summary>The service's data about the opponent, if a new match has one.</summary>
    public MatchParticipant? Opponent { get; set; }

    public List<SentInvitation> SentInvites { get; set; } = [];
}

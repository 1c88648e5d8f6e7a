namespace Studio.Game;

/// <summary>What the match service answers: the match as it now is, and what the service knows of the player, refusals included.</summary>
public sealed class MatchReply : ServiceReply
{
    public Match? NewMatch { get; set; }

    public MatchParticipant? MyParticipant { get; set; }

    /// <summary>The other player's part, where a new match has one.</summary>
    public MatchParticipant? Opponent { get; set; }

    public List<SentInvitation> SentInvites { get; set; } = [];
}

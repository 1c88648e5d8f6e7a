namespace Studio.Game;

/// <summary>What the service answers about teams. Changes of the player's own team have reached the team manager before.</summary>
public sealed class TeamReply : ServiceReply
{
    /// <summary>A request for help, as it now is.</summary>
    public TeamMemberRequest? NewRequest { get; set; }

    /// <summary>What the player gets, as a list of grants; empty for nothing.</summary>
    public string Payload { get; set; } = "";

    /// <summary>Proves that the service gave the payload.</summary>
    public string Signature { get; set; } = "";

    /// <summary>The teams that were asked for.</summary>
    public List<TeamSummary> Teams { get; set; } = [];
}

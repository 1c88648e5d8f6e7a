namespace Studio.Game;

/// <summary>An answer of the team service. Changes of the player's own team have already been applied by <see cref="TeamManager"/>.</summary>
public sealed class TeamReply : ServiceReply
{
    /// <summary>The updated request for help.</summary>
    public TeamMemberRequest? NewRequest { get; set; }

    /// <summary>The player's reward as a list of grants. Empty if there is none.</summary>
    public string Payload { get; set; } = "";

    /// <summary>Proves that the payload comes from the service.</summary>
    public string Signature { get; set; } = "";

    /// <summary>The requested teams.</summary>
    public List<TeamSummary> Teams { get; set; } = [];
}

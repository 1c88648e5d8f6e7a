namespace Studio.Backend;

/// <summary>A player in a team.</summary>
internal sealed record TeamMember(long PlayerId, long TeamId, TeamRole Role, long JoinedOn);

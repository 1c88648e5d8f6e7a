namespace Studio.Backend;

/// <summary>A member of a team.</summary>
internal sealed record TeamMember(long PlayerId, long TeamId, TeamRole Role, long JoinedOn);

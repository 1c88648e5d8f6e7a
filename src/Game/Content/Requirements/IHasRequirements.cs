namespace Studio.Game;

/// <summary>A content record that is gated by requirements.</summary>
public interface IHasRequirements
{
    RequirementSet? Requirements { get; }

    /// <summary>The record's requirements, or null for none.</summary>
    RequirementSet? GetRequirements() => Requirements;
}

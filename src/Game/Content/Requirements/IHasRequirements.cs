namespace Studio.Game;

/// <summary>A content record that is gated by requirements.</summary>
public interface IHasRequirements
{
    RequirementSet? Requirements { get; }

    /// <summary>Returns the record's requirements, or null if there are none.</summary>
    RequirementSet? GetRequirements() => Requirements;
}

namespace Studio.Game;

/// <summary>The result of checking requirements. Can be used as a bool.</summary>
public sealed class RequirementResult
{
    public bool Successful { get; set; }

    /// <summary>The first requirement that failed, or null if all were met.</summary>
    public Requirement? FirstFailedRequirement { get; set; }

    public static implicit operator bool(RequirementResult? result) => result?.Successful == true;
}

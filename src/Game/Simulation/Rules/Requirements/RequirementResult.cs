namespace Studio.Game;

/// <summary>How a check of requirements ended. It stands for true when they passed.</summary>
public sealed class RequirementResult
{
    public bool Successful { get; set; }

    /// <summary>The first requirement that failed; null when all passed.</summary>
    public Requirement? FirstFailedRequirement { get; set; }

    public static implicit operator bool(RequirementResult? result) => result?.Successful == true;
}

namespace Studio.Game;

/// <summary>The gate before every feature that opens with time.</summary>
public static class Feature
{
    /// <summary>The feature of a template is visible and unlocked for the player now.</summary>
    public static bool IsUnlocked(int entityTemplateId) => ServiceLocator.Requirements.CheckFeature(entityTemplateId).Successful;
}

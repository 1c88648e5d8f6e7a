namespace Studio.Game;

/// <summary>Whether the law requires that players can change their answer later.</summary>
public enum PrivacyOptionsRequirementStatus
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,
}

namespace Studio.Game;

/// <summary>Whether players must be able to change their answer later.</summary>
public enum PrivacyOptionsRequirementStatus
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,
}

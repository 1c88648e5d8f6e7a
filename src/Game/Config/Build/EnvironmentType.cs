namespace Studio.Game;

/// <summary>Which of the maker's services a build talks to.</summary>
public enum EnvironmentType
{
    Unknown,
    Local,
    Dev,
    Staging,
    Production,
}

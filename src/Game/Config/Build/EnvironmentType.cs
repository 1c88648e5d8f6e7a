namespace Studio.Game;

/// <summary>The environment of the company's services that a build connects to.</summary>
public enum EnvironmentType
{
    Unknown,
    Local,
    Dev,
    Staging,
    Production,
}

namespace Studio.Game;

/// <summary>Where a command runs.</summary>
public enum ContextType
{
    Client,
}

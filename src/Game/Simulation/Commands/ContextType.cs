namespace Studio.Game;

/// <summary>Where commands run.</summary>
public enum ContextType
{
    Client,
}

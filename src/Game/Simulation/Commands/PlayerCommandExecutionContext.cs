namespace Studio.Game;

/// <summary>Information about the batch in which a command runs.</summary>
public sealed class PlayerCommandExecutionContext
{
    public ContextType ContextType;

    /// <summary>The game time at which the batch started.</summary>
    public DateTime CurrentTime;
}

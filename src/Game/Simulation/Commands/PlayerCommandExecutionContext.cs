namespace Studio.Game;

/// <summary>What commands are told about the batch they run in.</summary>
public sealed class PlayerCommandExecutionContext
{
    public ContextType ContextType;

    /// <summary>The game time at which the batch started.</summary>
    public DateTime CurrentTime;
}

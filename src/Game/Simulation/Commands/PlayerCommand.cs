namespace Studio.Game;

/// <summary>The envelope of every change of the player's state: who sent it and when, and one command record.</summary>
public sealed partial class PlayerCommand
{
    private DateTime? _commandTime;

    /// <summary>The game time at which the command was enqueued. It never changes once read.</summary>
    public DateTime CommandTime => _commandTime ??= Header.CreatedOn.ToDateTime();
}

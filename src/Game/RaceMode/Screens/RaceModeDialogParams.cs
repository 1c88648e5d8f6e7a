namespace Studio.Game;

/// <summary>Asks for the round. True when the player has taken its prize, and goes on to the next one.</summary>
public sealed class RaceModeDialogParams : BaseDialogParams<bool>
{
    /// <summary>The round has just begun: all balloons still stand on the ground.</summary>
    public bool Starting { get; init; }
}

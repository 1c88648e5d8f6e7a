namespace Studio.Game;

/// <summary>
/// Parameters of <see cref="RaceModeDialog"/>. The result is true if the player has claimed the prize and continues with the next round.
/// </summary>
public sealed class RaceModeDialogParams : BaseDialogParams<bool>
{
    /// <summary>Whether the round has just started, so that all balloons are still on the ground.</summary>
    public bool Starting { get; init; }
}

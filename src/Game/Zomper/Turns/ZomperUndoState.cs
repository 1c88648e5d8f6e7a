namespace Studio.Game;

/// <summary>How many busts the player may still undo by watching a video. The count refills every morning.</summary>
public sealed partial class ZomperUndoState
{
    private const int RvsPerPeriod = 3;

    public int GetRvsLeft() => RvsResetAt is null || GameTime.Now > RvsResetAt.ToDateTime() ? RvsPerPeriod : RvsLeft;
}

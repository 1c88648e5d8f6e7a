namespace Studio.Game;

/// <summary>How many busts the player can still undo by watching a video. The count is reset every morning.</summary>
public sealed partial class ZomperUndoState
{
    /// <summary>The hour at which the count is reset, in UTC.</summary>
    public const int ResetHour = 8;

    private const int RvsPerPeriod = 3;

    public int GetRvsLeft() => GetRvsLeft(GameTime.Now);

    internal int GetRvsLeft(DateTime now) => RvsResetAt is null || now > RvsResetAt.ToDateTime() ? RvsPerPeriod : RvsLeft;
}

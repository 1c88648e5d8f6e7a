namespace Studio.Game;

public sealed partial class AdLadderComponent
{
    /// <summary>Returns when the ladder resets.</summary>
    public DateTime EndOf(AdLadderState state) => state.BeginClaimTime.ToDateTime().AddSeconds(DurationSeconds);

    /// <summary>True if the player has started the ladder and it hasn't reset yet.</summary>
    public bool IsRunning(AdLadderState? state, DateTime now) => state is not null && now < EndOf(state);

    /// <summary>Returns the 0-based index of the next step, or the number of steps if all have been claimed.</summary>
    public int GetNextTier(AdLadderState? state, DateTime now) => IsRunning(state, now) ? state!.CurrentTier : 0;
}

namespace Studio.Game;

public sealed partial class AdLadderComponent
{
    /// <summary>When the ladder begins anew.</summary>
    public DateTime EndOf(AdLadderState state) => state.BeginClaimTime.ToDateTime().AddSeconds(DurationSeconds);

    /// <summary>The ladder was begun, and is not over.</summary>
    public bool IsRunning(AdLadderState? state, DateTime now) => state is not null && now < EndOf(state);

    /// <summary>The step to be taken now, from 0; as many as there are steps when all are taken.</summary>
    public int GetNextTier(AdLadderState? state, DateTime now) => IsRunning(state, now) ? state!.CurrentTier : 0;
}

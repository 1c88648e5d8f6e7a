namespace Studio.Game;

public sealed partial class BaseEventReward
{
    /// <summary>The reward is for this place, counted from 1. Without a last place it is for all from the first on.</summary>
    public bool Covers(int rank) => MinRank <= rank && (rank <= MaxRank || MaxRank == -1);
}

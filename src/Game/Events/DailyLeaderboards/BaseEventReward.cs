namespace Studio.Game;

public sealed partial class BaseEventReward
{
    /// <summary>
    /// Returns whether the reward is for the given place, from 1. If the last place is -1, it is for all places from the first one on.
    /// </summary>
    public bool Covers(int rank) => MinRank <= rank && (rank <= MaxRank || MaxRank == -1);
}

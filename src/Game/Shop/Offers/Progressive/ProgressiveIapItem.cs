namespace Studio.Game;

public sealed partial class ProgressiveIapItem
{
    /// <summary>The step takes a video. For who has refused adverts it is free, or the ladder would end there.</summary>
    public bool IsWatched => IsRv && IapEtid == 0 && SpawnRewardedVideo.IsPossible;
}

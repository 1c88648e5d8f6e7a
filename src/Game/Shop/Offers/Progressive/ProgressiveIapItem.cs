namespace Studio.Game;

public sealed partial class ProgressiveIapItem
{
    /// <summary>
    /// True if the step costs a video. Such steps are free for players who refused adverts, because they couldn't continue otherwise.
    /// </summary>
    public bool IsWatched => IsRv && IapEtid == 0 && SpawnRewardedVideo.IsPossible;
}

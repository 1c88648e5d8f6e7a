namespace Studio.Game;

/// <summary>The play-offs' card on the home screen and in the events tab. It opens the bracket.</summary>
public sealed class PlayOffsCarouselView : LiveCarouselItem
{
    public TextLabel? RewardLabel;

    /// <summary>The time until the next free entry.</summary>
    public Chip? Timer;

    /// <summary>"Free", "Play", "Continue" or "Prize".</summary>
    public StateSwitch Call = null!;

    protected override void Render()
    {
        var playOffs = ServiceLocator.PlayOffs;
        RewardLabel.SafeSetText(Loc.alize("play_offs_lobby_reward_description", "gems", StringUtils.FormatNumber(playOffs.ChampionReward)));
        bool isRunning = playOffs.GetState().Phase != PlayOffsPhase.PlayOffsIdle;
        bool isFree = playOffs.IsFreeEntryAvailable;
        Call.State = playOffs.CanClaimRewards ? "Prize" : isRunning && !playOffs.IsForceCloseExpired ? "Continue" : isFree ? "Free" : "Play";
        Timer.SafeSetActive(!isFree);
        Countdown.Begin(Timer?.Label, GameTime.Now + playOffs.GetTimeUntilFreeEntry());
    }

    private void OnPlayClicked() => ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.PlayOffsBracketViewId);
}

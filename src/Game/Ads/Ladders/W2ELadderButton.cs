namespace Studio.Game;

/// <summary>
/// The button of the video ladder in the feature bar. When all steps have been claimed, it is grey and shows the time until the ladder resets.
/// </summary>
public sealed class W2ELadderButton : FeatureBarButton
{
    private static readonly TimeSpan _day = TimeSpan.FromDays(1);

    public override int FeatureEtid => KnownETs.FeatureW2ELadder;

    public override bool IsResting => IsDone;

    protected override int BadgeCount =>
        IsDone ? 0 : DateTimeExtensions.FromUnixTime(unchecked((uint)GameState.Player.GetFlag(AdLadderDialog.ViewedFlag, 0))) + _day < GameTime.Now ? 1 : 0;

    private static AdLadderComponent Ladder => ET.Get(KnownETs.FeatureW2ELadder)!.Components.AdLadder;

    private static AdLadderState? State => GameState.Player.GetAdLadderState(KnownETs.FeatureW2ELadder);

    private static bool IsDone => Ladder.GetNextTier(State, GameTime.Now) >= Ladder.Tiers.Count;

    /// <summary>
    /// Shown if a video or a free step is available, or if all steps have been claimed, to show when the ladder resets. Hidden from players who
    /// refused adverts.
    /// </summary>
    public override bool CanShow() =>
        base.CanShow() && SpawnRewardedVideo.IsPossible && (IsDone || ServiceLocator.Ads.IsRewardedVideoAvailable() || ServiceLocator.AdLadders.IsFreeRewardAvailable(GameState.Player, FeatureEtid));

    public override void Render()
    {
        base.Render();
        if (GetComponent<FeatureButton>() is { } button)
        {
            button.Icon.IsGrey = IsDone;
            button.Label.SceneObject.SetActive(IsDone);
            if (IsDone)
            {
                Countdown.Begin(button.Label, Ladder.EndOf(State!));
            }
        }
    }

    public override Task OnClicked() => AdLadderDialog.Display(FeatureEtid);
}

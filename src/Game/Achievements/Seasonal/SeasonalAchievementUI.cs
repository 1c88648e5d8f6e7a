using Studio.Engine;

namespace Studio.Game;

/// <summary>How far the player is in a season: on a card the next chest, elsewhere all of them along the bar.</summary>
public sealed class SeasonalAchievementUI : Component
{
    public Picture? Background;
    public TextLabel? NameText;
    public TextLabel? DescriptionText;
    public TextLabel? ExpiresInLabel;

    /// <summary>Hides when there is no time left.</summary>
    public SceneObject? TimePlace;
    public ProgressBar ProgressBar = null!;

    /// <summary>The views of the tiers' rewards, or a single one for the tier that the player works on.</summary>
    public List<SeasonalAchievementReward> RewardInfos = [];

    /// <summary>"default", "claim" or "complete".</summary>
    public StateSwitch? StateSwitch;

    private SeasonalAchievement? _season;

    /// <summary>The season has ended while it was shown.</summary>
    public Action? OnEnded { get; set; }

    /// <summary>What comes after a chest was opened.</summary>
    public Action? OnClaimed { get; set; }

    /// <summary>Makes the card of a season, as its template wants it.</summary>
    public static async Task<SeasonalAchievementUI?> Create(AssetRef asset, SceneObject parent)
    {
        var made = await ServiceLocator.AssetManager.CreateAsset<SeasonalAchievementUI>(asset.Path);
        if (made is not null && parent.Exists())
        {
            UIUtils.SetParent(made.SceneObject, parent, setOffsets: true);
            return made;
        }

        made?.SceneObject.Destroy();
        return null;
    }

    public void Setup(SeasonalAchievement season)
    {
        _season = season;
        var progress = season.Progress;
        if (Background is not null)
        {
            UIUtils.SetSprite(Background, season.SeasonalComponent.LobbyBackgroundIcon).WrapErrors();
        }

        NameText.SafeSetText(Loc.alize(progress.Component.Presentation.Name));
        DescriptionText.SafeSetText(progress.Describe());
        StateSwitch.SafeSetState(GetState(progress, Math.Min(progress.TierIndex, progress.TierCount - 1)));

        // A single chest is the one that the player works on.
        int last = RewardInfos.Count < progress.TierCount ? Math.Min(progress.TierIndex, progress.TierCount - 1) : progress.TierCount - 1;
        int total = progress.GetGoalScore(progress.GetGoal(last));
        ProgressBar.GlideTo(Math.Min(progress.Score, total), total, (season.EntityTemplate.EntityTemplateId, last));
        for (int i = 0; i < RewardInfos.Count; i++)
        {
            int tier = last - RewardInfos.Count + 1 + i;
            int goal = progress.GetGoalScore(progress.GetGoal(tier));
            RewardInfos[i].Setup(tier, GetState(progress, tier), goal, progress.GetGoal(tier).Rewards.OfUse(GameState.Player, GameTime.Now));
            if (RewardInfos.Count > 1)
            {
                RewardInfos[i].PlaceAt((float)goal / total);
            }
        }

        TimePlace.SafeSetActive(true);
        Countdown.Begin(ExpiresInLabel, season.EndTimeUtc, End);
    }

    private void End()
    {
        TimePlace.SafeSetActive(false);
        var ended = OnEnded;
        OnEnded = null;
        ended?.Invoke();
    }

    private static string GetState(AchievementProgress progress, int tier) =>
        tier < progress.TierIndex ? "complete" : tier == progress.TierIndex && progress.IsClaimable ? "claim" : "default";

    /// <summary>A card opens the chest that is reached; without one it tells more.</summary>
    private async Task OnClicked()
    {
        if (_season!.Progress.IsClaimable)
        {
            await OnClaimClicked();
        }
        else
        {
            SeasonalAchievementDialog.Display(_season);
        }
    }

    private async Task OnClaimClicked()
    {
        await ServiceLocator.SeasonalAchievements.Claim(_season!);
        if (!IsDestroyed)
        {
            Setup(_season!);
            OnClaimed?.Invoke();
        }
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's progress in a season. Cards show the next chest, other layouts show all chests along the progress bar.</summary>
public sealed class SeasonalAchievementUI : Component
{
    public Picture? Background;
    public TextLabel? NameText;
    public TextLabel? DescriptionText;
    public TextLabel? ExpiresInLabel;

    /// <summary>Hidden when the time is up.</summary>
    public SceneObject? TimePlace;
    public ProgressBar ProgressBar = null!;

    /// <summary>A view for each tier's reward, or a single one for the next tier.</summary>
    public List<SeasonalAchievementReward> RewardInfos = [];

    /// <summary>"default", "claim" or "complete".</summary>
    public StateSwitch? StateSwitch;

    private SeasonalAchievement? _season;

    /// <summary>Called when the season ends while it is being shown.</summary>
    public Action? OnEnded { get; set; }

    /// <summary>Called after the player has opened a chest.</summary>
    public Action? OnClaimed { get; set; }

    /// <summary>Creates a view from the layout that the season's template defines.</summary>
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

        // If there is only one chest, it shows the next tier.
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

    /// <summary>Opens the chest if the player has reached it, otherwise shows the season's dialog.</summary>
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

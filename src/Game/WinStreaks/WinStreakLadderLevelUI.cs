using Studio.Engine;

namespace Studio.Game;

/// <summary>A rung of the win streak's ladder.</summary>
public sealed class WinStreakLadderLevelUI : Component
{
    private const float Seconds = 0.5f;

    public CanvasGroup LevelCompletedImage = null!;
    public SceneObject Checkmark = null!;
    public TextLabel LevelText = null!;
    public SceneObject RewardContainer = null!;

    /// <summary>The bird's position when the player has reached this rung.</summary>
    public RectTransform BirdPlace = null!;

    private WinStreakLadderRewardUI? _displayedReward;

    /// <summary>True if a prize is shown on the rung.</summary>
    public bool HasReward => _displayedReward is not null;

    /// <summary>
    /// Marks the rung as completed if the player has reached it. After a win, the newly reached rung is marked later by
    /// <see cref="AnimateLevelWon"/>.
    /// </summary>
    public void SetLevelCompleted(int winStreak, int level, bool matchWon)
    {
        bool isCompleted = level < winStreak || (level == winStreak && !matchWon);
        LevelCompletedImage.SceneObject.SetActive(isCompleted);
        Checkmark.SetActive(isCompleted);
        LevelText.Text = StringUtils.FormatNumber(level);
    }

    public void SetReward(WinStreakLadderDialog dialog, WinStreakLadderReward reward, int currentWinStreak, bool matchWon)
    {
        _displayedReward = ServiceLocator.AssetManager.CreatePart<WinStreakLadderRewardUI>(reward.DisplayAsset.Path, RewardContainer);
        _displayedReward?.Setup(dialog, reward, currentWinStreak, matchWon);
    }

    /// <summary>Opens the prize on this rung. Completes when the player has seen it.</summary>
    public Task ShowPrize() => _displayedReward?.Open() ?? Task.CompletedTask;

    public void ClearDisplayedReward()
    {
        _displayedReward?.SceneObject.Destroy();
        _displayedReward = null;
    }

    public void AnimateLevelWon()
    {
        LevelCompletedImage.SceneObject.SetActive(true);
        LevelCompletedImage.Alpha = 0;
        LevelCompletedImage.FadeTo(1, Seconds).OnComplete(() =>
        {
            Checkmark.SetActive(true);
            Checkmark.Transform.SafeSetScale(0);
            Checkmark.Transform.ScaleTo(1, Seconds).Ease(Ease.OutBack);
        });
    }
}

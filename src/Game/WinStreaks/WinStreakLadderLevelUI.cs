using Studio.Engine;

namespace Studio.Game;

/// <summary>A rung of the ladder of wins in a row.</summary>
public sealed class WinStreakLadderLevelUI : Component
{
    private const float Seconds = 0.5f;

    public CanvasGroup LevelCompletedImage = null!;
    public SceneObject Checkmark = null!;
    public TextLabel LevelText = null!;
    public SceneObject RewardContainer = null!;

    /// <summary>Where the bird sits that has climbed so high.</summary>
    public RectTransform BirdPlace = null!;

    private WinStreakLadderRewardUI? _displayedReward;

    /// <summary>A prize is seen on the rung.</summary>
    public bool HasReward => _displayedReward is not null;

    /// <summary>After a win the rung that was just reached waits for <see cref="AnimateLevelWon"/>.</summary>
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

    /// <summary>Ends when the player has seen what hangs here.</summary>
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

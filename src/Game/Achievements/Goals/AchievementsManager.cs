namespace Studio.Game;

/// <summary>The goals that the player reaches over time. Achievements are not counted yet.</summary>
public sealed class AchievementsManager
{
    private static readonly Logger _log = Logger.For<AchievementsManager>();

    public void Init() => _log.Info("Achievements are not counted yet");

    /// <summary>Tells whether the player starts the first time today.</summary>
    public void SetNewDay(bool isNewDay)
    {
    }

    /// <summary>Counts something that the player did, by its circumstances.</summary>
    public Task TryScore(AchievementScoreActionType scoreActionType, List<AchievementScoreValue>? scoreRequirementValues, int scoreInc) =>
        Task.CompletedTask;
}

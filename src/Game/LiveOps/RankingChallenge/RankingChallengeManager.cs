namespace Studio.Game;

/// <summary>The challenge for a place in the ranking. The ranking challenge does not run yet.</summary>
public sealed class RankingChallengeManager
{
    private static readonly Logger _log = Logger.For<RankingChallengeManager>();

    public RankingChallengeManager() => _log.Info("The ranking challenge does not run yet");

    public Task SetTodaysScore(int score) => Task.CompletedTask;
}

namespace Studio.Game;

/// <summary>Draws the bots' scores for a day. They are drawn only once, so the player can't wait for better luck.</summary>
public sealed partial class RankingChallengeSetBotScoresCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RankingChallengeSetBotScoresCommand>();

    /// <param name="weeklyEventId">The event for the week.</param>
    /// <param name="dayIndex">The day of the week, from 0.</param>
    public static PlayerCommand Create(long weeklyEventId, int dayIndex) =>
        new() { RankingChallengeSetBotScores = new() { WeeklyEventId = weeklyEventId, DayIndex = dayIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RankingChallengeSetBotScores command.");
        if (player.RankingChallengeStates.GetValueOrDefault(WeeklyEventId) is { } week && week.DailyStates[DayIndex].BotScores is { Count: 0 } scores)
        {
            var tuning = player.GetEntityTemplateById(KnownETs.FeatureRankingChallenge)!.Components.RankingChallenge;
            foreach (long bot in week.BotIds)
            {
                scores[bot] = player.Random.RollInclusive(tuning.BotDailyScoreMin, tuning.BotDailyScoreMax) * tuning.BotDailyScoreMult;
            }
        }

        return PlayerCommandResult.OK();
    }
}

namespace Studio.Game;

/// <summary>Grants the player's prize for a day or a week, and marks it as settled. Does nothing if it already is.</summary>
public sealed partial class RankingChallengeEventOverCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RankingChallengeEventOverCommand>();

    /// <param name="weeklyEventId">The event for the week.</param>
    /// <param name="dayIndex">
    /// The day of the week, from 0, or -1 for the week. The week is removed from the player record once it and all its days with points are settled.
    /// </param>
    /// <param name="rewards">The prize for the player's place, if there is one.</param>
    /// <param name="rank">The player's place, from 1. 0 if there is none.</param>
    public static PlayerCommand Create(long weeklyEventId, int dayIndex, IEnumerable<Grant> rewards, int rank) =>
        new() { RankingChallengeEventOver = new() { WeeklyEventId = weeklyEventId, DayIndex = dayIndex, Rewards = { rewards }, Rank = rank } };

    /// <summary>Returns the name for a week or a day in achievements and analytics.</summary>
    public static string GetName(bool isWeek) => isWeek ? "weekly" : "daily";

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RankingChallengeEventOver command.");
        if (!player.RankingChallengeStates.TryGetValue(WeeklyEventId, out var week) || !week.Settle(DayIndex))
        {
            return PlayerCommandResult.OK();
        }

        if (week.IsSettled)
        {
            player.RankingChallengeStates.Remove(WeeklyEventId);
        }

        if (Rank > 0)
        {
            player.CountDeed(
                AchievementScoreActionType.RankingChallengeResult,
                [
                    new(AchievementScoreRequirementType.RankingChallengeType, GetName(isWeek: DayIndex < 0)),
                    new(AchievementScoreRequirementType.RankingChallengeRank, Rank),
                ]);
        }

        return PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(Rewards, player, now, new GrantContext(GrantContextType.RankingChallenge)));
    }
}

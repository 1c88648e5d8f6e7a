namespace Studio.Game;

/// <summary>Gives the player what a day or a week has won, and settles it. One that is settled pays nothing more.</summary>
public sealed partial class RankingChallengeEventOverCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<RankingChallengeEventOverCommand>();

    /// <param name="weeklyEventId">The event of the week.</param>
    /// <param name="dayIndex">The day in it, counted from 0; -1 for the week. It is forgotten when no day has points that are not settled.</param>
    /// <param name="rewards">What the place has won, if anything.</param>
    /// <param name="rank">The place, counted from 1; 0 for none.</param>
    public static PlayerCommand Create(long weeklyEventId, int dayIndex, IEnumerable<Grant> rewards, int rank) =>
        new() { RankingChallengeEventOver = new() { WeeklyEventId = weeklyEventId, DayIndex = dayIndex, Rewards = { rewards }, Rank = rank } };

    /// <summary>What achievements and analytics call a week or a day.</summary>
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

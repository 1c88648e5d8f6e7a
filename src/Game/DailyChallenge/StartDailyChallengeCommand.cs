namespace Studio.Game;

/// <summary>
/// Starts the challenge of a day. A streak that has a gap ends, unless the player has kept it; what that costs is taken here. A day that was
/// started before, or is over, changes nothing.
/// </summary>
public sealed partial class StartDailyChallengeCommand : ISimpleCommand, ICommandFinal
{
    /// <summary>The first day, from which all others are counted, on the player's clock.</summary>
    public static readonly DateTime START_DATE = new(2023, 1, 1);

    /// <param name="dayIndex">The day.</param>
    /// <param name="paidKeepStreak">The player has kept the streak.</param>
    /// <param name="keepStreakCost">What that costs in gems; nothing after a video.</param>
    public static PlayerCommand Create(int dayIndex, bool paidKeepStreak, int keepStreakCost) =>
        new() { StartDailyChallenge = new() { DayIndex = dayIndex, PaidKeepStreak = paidKeepStreak, KeepStreakCost = keepStreakCost } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var state = player.DailyChallengeState ??= new();
        if (DayIndex <= state.LastDayIndex)
        {
            return PlayerCommandResult.OK();
        }

        if (state.IsBrokenOn(DayIndex))
        {
            if (PaidKeepStreak && player.GetGems(now) >= KeepStreakCost)
            {
                player.GrantResource(KnownETs.Gems, -KeepStreakCost, now, new GrantContext(GrantContextType.DailyChallengeKeepStreak));
            }
            else
            {
                (state.PrevStreak, state.Streak) = (state.Streak, 0);
            }
        }

        state.LastDayIndex = DayIndex;
        return PlayerCommandResult.OK();
    }
}

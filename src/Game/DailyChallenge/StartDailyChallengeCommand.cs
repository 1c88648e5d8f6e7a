namespace Studio.Game;

/// <summary>
/// Starts the challenge of a day. If a day was missed, the streak ends, unless the player has saved it; the price is deducted here. Does nothing for
/// days that were already started, or that are before the last started one.
/// </summary>
public sealed partial class StartDailyChallengeCommand : ISimpleCommand, ICommandFinal
{
    /// <summary>The day from which all others are counted, in the player's local time.</summary>
    public static readonly DateTime START_DATE = new(2023, 1, 1);

    /// <param name="dayIndex">The number of the day.</param>
    /// <param name="paidKeepStreak">Whether the player has saved the streak.</param>
    /// <param name="keepStreakCost">The price in gems, or 0 after a video.</param>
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

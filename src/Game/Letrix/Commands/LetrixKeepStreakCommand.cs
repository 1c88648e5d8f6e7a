using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Keeps or gives up a streak that a lost word has broken.</summary>
public sealed partial class LetrixKeepStreakCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="accepted">False to give the streak up.</param>
    /// <param name="coinCost">0 if it is free or was paid with a video.</param>
    /// <param name="offeredOn">When the offer was made. Its terms hold even if the day has changed since. Null for now.</param>
    public static PlayerCommand Create(bool accepted, int coinCost, DateTime? offeredOn = null) =>
        new() { LetrixKeepStreak = new() { Accepted = accepted, CoinCost = coinCost, OfferedOn = offeredOn is { } time ? Timestamp.FromDateTime(time) : null } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.LetrixStreakState is not { } streak)
        {
            return Fail("null streak state");
        }

        if (streak.StreakExpiresAfter is null)
        {
            return Fail("no prev streak expiry");
        }

        if (!Accepted)
        {
            streak.CurrentStreak = 0;
            streak.PrevStreak = 0;
            return PlayerCommandResult.OK();
        }

        if (CoinCost > 0 && player.GetGems(now) < CoinCost)
        {
            return Fail("not enough coins to keep streak");
        }

        var localTime = GameTime.ToLocal(OfferedOn?.ToDateTime() ?? now);
        if (!IsSecondStreak(streak, localTime) && streak.PrevStreak <= 0)
        {
            return Fail("no previous streak to keep");
        }

        int kept = GetKept(streak, localTime);
        if (CoinCost > 0 && kept > streak.CurrentStreak)
        {
            player.GrantResource(KnownETs.Gems, -CoinCost, now, new GrantContext(GrantContextType.LetrixKeepStreak));
        }

        streak.CurrentStreak = kept;
        streak.PrevStreak = 0;
        streak.StreakExpiresAfter = LetrixCommands.GetStreakEnd(now);
        return PlayerCommandResult.OK();
    }

    /// <summary>
    /// Returns the length of the restored streak: the lost one plus the words found since, or the longer of the two if too much time has passed.
    /// </summary>
    public static int GetKept(LetrixStreakState streak, DateTime localTime) =>
        IsSecondStreak(streak, localTime) ? Math.Max(streak.CurrentStreak, streak.PrevStreak) : streak.CurrentStreak + streak.PrevStreak;

    private static bool IsSecondStreak(LetrixStreakState streak, DateTime localTime) =>
        streak.CurrentStreak > 0 && localTime > streak.StreakExpiresAfter.ToDateTime();

    private static PlayerCommandResult Fail(string message) => PlayerCommandResult.Error(message);
}

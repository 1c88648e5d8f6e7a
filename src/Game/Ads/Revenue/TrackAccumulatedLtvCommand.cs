using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>Records the ad revenue from the player in each of their latest turns.</summary>
public sealed partial class TrackAccumulatedLtvCommand : ISimpleCommand
{
    private const int TurnsKept = 200;

    /// <summary>The number of turns that the more precise list needs before it replaces the list in cents.</summary>
    private const int TurnsWithoutCents = 50;

    public static PlayerCommand Create(bool reset, float ltv) => new() { TrackAccumulatedLtv = new() { Reset = reset, Ltv = ltv } };

    /// <summary>Adds a turn. Called by the command that ends the turn.</summary>
    public static void TrackAccumulatedLtvPeriod(Player player)
    {
        if (player.RewardedProgressiveTotalTrackedLtv > 0 && player.RewardedProgressivePeriodicLtv.Count > 0)
        {
            if (player.RewardedProgressivePeriodicLtvMilliPennies.Count < TurnsWithoutCents)
            {
                int cents = (int)MathF.Round((float)player.LifetimeAdsRevDollars * 100);
                Add(player.RewardedProgressivePeriodicLtv, cents - player.RewardedProgressiveTotalTrackedLtv);
                player.RewardedProgressiveTotalTrackedLtv = cents;
            }
            else
            {
                player.RewardedProgressivePeriodicLtv.Clear();
            }
        }

        Add(
            player.RewardedProgressivePeriodicLtvMilliPennies,
            (int)((player.LifetimeAdsRevDollars - player.RewardedProgressiveTotalTrackedLtvDouble) * 100 * 1000));
        player.RewardedProgressiveTotalTrackedLtvDouble = player.LifetimeAdsRevDollars;
    }

    public PlayerCommandResult Run(Player player, DateTime now) =>
        PlayerCommandResult.OK();

    private static void Add(RepeatedField<int> turns, int value)
    {
        turns.Add(value);
        if (turns.Count > TurnsKept)
        {
            turns.RemoveAt(0);
        }
    }
}

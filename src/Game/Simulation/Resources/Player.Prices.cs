namespace Studio.Game;

// What resources and kept streaks cost the player.
public sealed partial class Player
{
    /// <summary>What an amount of a resource costs in another; null when it can't be bought so.</summary>
    public ResourceConversionOffer? GetResourceOffer(int resourceDesired, int amountDesired, DateTime time, int currencyToUse)
    {
        if (currencyToUse != KnownETs.Gems || GetConfiguredPowerUpPrice(resourceDesired) is not (>= 1 and var price))
        {
            var offer = ServiceLocator.ResourceConversion.GetResourcePrice(this, resourceDesired, amountDesired, currencyToUse, time);
            return offer?.WithPrice(Discount(resourceDesired, offer.CurrencyToPayAmount));
        }

        int total = Discount(resourceDesired, amountDesired * price);
        return new ResourceConversionOffer
        {
            CurrencyDesiredEtid = resourceDesired,
            CurrencyDesiredAmount = amountDesired,
            CurrencyToPayEtid = currencyToUse,
            CurrencyToPayAmount = total,
            NetExtra = GetGems(time) - total,
        };
    }

    /// <summary>The price in coins; 0 for what coins can't buy.</summary>
    public int GetPremiumPrice(int resourceDesired, int amountDesired, DateTime time) =>
        GetResourceOffer(resourceDesired, amountDesired, time, KnownETs.Gems)?.CurrencyToPayAmount ?? 0;

    /// <summary>The prices of kept streaks of won matches for this player.</summary>
    public KeepStreakTuning? WinStreakTuning
    {
        get
        {
            var now = GameTime.Now;
            return Tuning.KeepStreakTuning.FirstOrDefault(t => ServiceLocator.Requirements.CheckRequirements(t.Requirements, this, now))
                ?? Tuning.KeepStreakTuning.FirstOrDefault();
        }
    }

    /// <summary>How large the flame of a streak of won matches is.</summary>
    public string GetWinStreakState(int streak) => WinStreakTuning?.GetState(streak) ?? "empty";

    /// <summary>What it costs to keep a streak of won matches, and the name of the streak's state.</summary>
    public int GetKeepWinStreakCoinCost(int streak, out string state)
    {
        var cost = WinStreakTuning?.FindCost(streak);
        state = cost?.StreakStateSwitch ?? "";
        return cost?.CoinCost ?? 0;
    }

    /// <summary>What it costs to keep a streak of daily challenges.</summary>
    public int GetKeepDailyStreakCoinCost(int streak) =>
        GetEntityTemplateById(KnownETs.FeatureDailyChallenge)?.Components?.DailyChallenge?.DailyStreakTuning?.FindCost(streak)?.CoinCost ?? 0;

    /// <summary>The price of one power-up that the game's configuration fixes for this player; 0 for none.</summary>
    private int GetConfiguredPowerUpPrice(int etid)
    {
        var configuration = ServiceLocator.UniversalGameConfiguration;
        return !configuration.IsEnabledForPlayer(this) ? 0 : etid switch
        {
            KnownETs.Powerup1 => configuration.PowerupCost1,
            KnownETs.Powerup2 => configuration.PowerupCost2,
            KnownETs.Powerup3 => configuration.PowerupCost3,
            KnownETs.Powerup4 => configuration.PowerupCost4,
            _ => 0,
        };
    }
}

namespace Studio.Game;

// The player's prices for resources and for keeping streaks.
public sealed partial class Player
{
    /// <summary>Returns the price of a resource in another resource, or null if it can't be bought with it.</summary>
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

    /// <summary>Returns the price in gems, or 0 if the resource can't be bought with gems.</summary>
    public int GetPremiumPrice(int resourceDesired, int amountDesired, DateTime time) =>
        GetResourceOffer(resourceDesired, amountDesired, time, KnownETs.Gems)?.CurrencyToPayAmount ?? 0;

    /// <summary>The player's prices for keeping a win streak.</summary>
    public KeepStreakTuning? WinStreakTuning
    {
        get
        {
            var now = GameTime.Now;
            return Tuning.KeepStreakTuning.FirstOrDefault(t => ServiceLocator.Requirements.CheckRequirements(t.Requirements, this, now))
                ?? Tuning.KeepStreakTuning.FirstOrDefault();
        }
    }

    /// <summary>Returns the name of the flame's state, which shows the length of a win streak.</summary>
    public string GetWinStreakState(int streak) => WinStreakTuning?.GetState(streak) ?? "empty";

    /// <summary>Returns the price for keeping a win streak, and the name of the streak's state.</summary>
    public int GetKeepWinStreakCoinCost(int streak, out string state)
    {
        var cost = WinStreakTuning?.FindCost(streak);
        state = cost?.StreakStateSwitch ?? "";
        return cost?.CoinCost ?? 0;
    }

    /// <summary>Returns the price for keeping a streak of daily challenges.</summary>
    public int GetKeepDailyStreakCoinCost(int streak) =>
        GetEntityTemplateById(KnownETs.FeatureDailyChallenge)?.Components?.DailyChallenge?.DailyStreakTuning?.FindCost(streak)?.CoinCost ?? 0;

    /// <summary>Returns the price of a power-up that the game configuration defines for this player, or 0 if there is none.</summary>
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

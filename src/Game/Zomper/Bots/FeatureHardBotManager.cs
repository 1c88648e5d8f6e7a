namespace Studio.Game;

/// <summary>Decides when a match is against an especially strong bot, chooses the bot, and selects the offer that is shown with it.</summary>
public sealed class FeatureHardBotManager
{
    public EntityTemplate? FeatureHardBotEt { get; private set; }

    private FeatureHardBotComponent Tuning => FeatureHardBotEt?.Components?.FeatureHardBot ?? new();

    public void Init() => FeatureHardBotEt = GameState.Player.GetEntityTemplateById(KnownETs.FeatureHardBot);

    public bool IsFeatureUnlocked() => Feature.IsUnlocked(KnownETs.FeatureHardBot);

    /// <summary>
    /// Returns the first offer that is available to the player, or null. Offers that are paid for with a video require an available video.
    /// </summary>
    public HardBotOffer? GetOffer() => Tuning.Offers.FirstOrDefault(offer =>
        ServiceLocator.Requirements.CheckRequirements(offer.Requirements, GameState.Player, GameTime.Now)
        && (offer.OfferType != HardBotOfferType.Rv || ServiceLocator.Ads.IsRewardedVideoAvailable()));

    /// <summary>True if enough matches have been played since the last hard bot. The required number is random at each call.</summary>
    public bool ShouldNextBotMatchBeHard() =>
        IsFeatureUnlocked()
        && Tuning.HardBotMatchCooldown is { } cooldown
        && GameState.Player.GamesSinceHardBotMatch >= GameApp.Current.Random.Next(cooldown.Min, Math.Max(cooldown.Min, cooldown.Max) + 1);

    /// <summary>Returns the difficulty template for the next match's bot, or 0 for the default.</summary>
    public int ChooseDifficulty() => ShouldNextBotMatchBeHard() ? GetNextHardBotEtid() : 0;

    public static bool IsHard(int botDifficultyEtid) => GameState.Player.GetEntityTemplateById(KnownETs.FeatureHardBot)?.Components?.FeatureHardBot?.HardBotMatchEtids.Contains(botDifficultyEtid) == true;

    /// <summary>Returns a random hard bot, or 0 if there are none.</summary>
    public int GetNextHardBotEtid() => Tuning.HardBotMatchEtids is { Count: > 0 } bots ? bots[GameApp.Current.Random.Next(bots.Count)] : 0;
}

namespace Studio.Game;

/// <summary>Knows when a match should be against an especially strong bot, against which one, and what is offered beside it.</summary>
public sealed class FeatureHardBotManager
{
    public EntityTemplate? FeatureHardBotEt { get; private set; }

    private FeatureHardBotComponent Tuning => FeatureHardBotEt?.Components?.FeatureHardBot ?? new();

    public void Init() => FeatureHardBotEt = GameState.Player.GetEntityTemplateById(KnownETs.FeatureHardBot);

    public bool IsFeatureUnlocked() => Feature.IsUnlocked(KnownETs.FeatureHardBot);

    /// <summary>The first offer that the player can have now; null for none. One that a video pays for needs a video.</summary>
    public HardBotOffer? GetOffer() => Tuning.Offers.FirstOrDefault(offer =>
        ServiceLocator.Requirements.CheckRequirements(offer.Requirements, GameState.Player, GameTime.Now)
        && (offer.OfferType != HardBotOfferType.Rv || ServiceLocator.Ads.IsRewardedVideoAvailable()));

    /// <summary>Enough matches have passed since the last hard one. How many that are is drawn anew each time.</summary>
    public bool ShouldNextBotMatchBeHard() =>
        IsFeatureUnlocked()
        && Tuning.HardBotMatchCooldown is { } cooldown
        && GameState.Player.GamesSinceHardBotMatch >= GameApp.Current.Random.Next(cooldown.Min, Math.Max(cooldown.Min, cooldown.Max) + 1);

    /// <summary>How strong the bot of the next match is: 0 for the usual one.</summary>
    public int ChooseDifficulty() => ShouldNextBotMatchBeHard() ? GetNextHardBotEtid() : 0;

    public static bool IsHard(int botDifficultyEtid) => GameState.Player.GetEntityTemplateById(KnownETs.FeatureHardBot)?.Components?.FeatureHardBot?.HardBotMatchEtids.Contains(botDifficultyEtid) == true;

    /// <summary>One of the hard bots; 0 when there are none.</summary>
    public int GetNextHardBotEtid() => Tuning.HardBotMatchEtids is { Count: > 0 } bots ? bots[GameApp.Current.Random.Next(bots.Count)] : 0;
}

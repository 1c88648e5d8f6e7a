namespace Studio.Game;

/// <summary>Chooses an offer that shows itself, another one than last time if there is one. Whoever plans prompts says when.</summary>
public sealed class ForcedOfferManager
{
    private const string LastOfferFlag = "forced_offer_last_etid";

    /// <summary>The offers that suit the player; null when none do.</summary>
    public static ForcedOffersDefinition? GetForcedOffersDefinition() =>
        ET.Get(KnownETs.FeatureForcedOffers)?.Components.ForcedOffer?.OffersDefinitions.FirstOrDefault(definition => Passes(definition.Requirements));

    /// <summary>There is something for the player.</summary>
    public static bool HasOffer => FindLimited() is not null || GetForcedOffersDefinition()?.Offers.Any(CanTake) == true;

    /// <summary>Ends when the player has closed the offer, or at once when there is none. One that runs for a limited time takes part.</summary>
    public async Task DisplayOffer()
    {
        if (GetForcedOffersDefinition() is not { } definition)
        {
            return;
        }

        var offers = definition.Offers.Where(CanTake).DistinctBy(offer => offer.IapEtid).ToDictionary(offer => offer.IapEtid);
        List<int> choice = [.. offers.Keys];
        if (FindLimited() is { } limited)
        {
            choice.Add(limited.EntityTemplateId);
        }

        if (choice.Count > 1)
        {
            choice.Remove(GameState.Player.GetFlag(LastOfferFlag, 0));
        }

        if (choice.Count == 0)
        {
            return;
        }

        int chosen = choice[GameApp.Current.Random.Next(choice.Count)];
        bool isBought = await (offers.TryGetValue(chosen, out var forced) ? ForcedOfferDialogBase.Display(forced) : LTOPromptDialog.Display(chosen));
        SetFlagCommand.Create(LastOfferFlag, chosen).Enqueue().WrapErrors();
        Stats.Count(StatsAction.view_fresh_start_iap, (StatsProp.buy, isBought));
    }

    private static EntityTemplate? FindLimited() => ServiceLocator.LTO.GetActiveLtos(sorted: true).Find(et => et.Components.Lto.IsWorthTrue);

    private static bool CanTake(ForcedOffer offer) =>
        Passes(offer.Requirements)
        && (offer.IapEtid == 0 || ET.Get(offer.IapEtid)?.Components.Iap.IsAllOfUse != false)
        && (offer.RvGemsReward == 0 || (SpawnRewardedVideo.IsPossible && SpawnRewardedVideo.CanWatchAny));

    private static bool Passes(IList<Requirement> requirements) => ServiceLocator.Requirements.CheckRequirements(requirements, GameState.Player, GameTime.Now);
}

namespace Studio.Game;

/// <summary>
/// Selects the next automatic offer, avoiding the previous one if possible. <see cref="InterstitialPlanner"/> decides when it is shown.
/// </summary>
public sealed class ForcedOfferManager
{
    private const string LastOfferFlag = "forced_offer_last_etid";

    /// <summary>Returns the offers for the player, or null if there are none.</summary>
    public static ForcedOffersDefinition? GetForcedOffersDefinition() =>
        ET.Get(KnownETs.FeatureForcedOffers)?.Components.ForcedOffer?.OffersDefinitions.FirstOrDefault(definition => Passes(definition.Requirements));

    /// <summary>True if there is an offer for the player.</summary>
    public static bool HasOffer => FindLimited() is not null || GetForcedOffersDefinition()?.Offers.Any(CanTake) == true;

    /// <summary>
    /// Shows an offer and completes when the player closes it, or immediately if there is none. May also show a limited-time offer.
    /// </summary>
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

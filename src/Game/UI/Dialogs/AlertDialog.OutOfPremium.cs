/*
 * Turns a lack of gems into an offer or an alert. The overload for requirements reduces them to
 * the largest shortfall and passes it on; the other one looks in the catalogue for the cheapest
 * package that covers it, and falls back to the alert if there is none.
 */
namespace Studio.Game;

/// <summary>Tells the player that they lack premium currency: offers the cheapest package that is sufficient, or shows an alert.</summary>
public sealed partial class AlertDialog
{
    public const int OutOfPremiumCurrency = KnownETs.Gems;

    public static Task<bool> DisplayOutOfPremium(IEnumerable<Requirement> failedRequirements)
    {
        // With 30 gems, requirements of 50 and 80 give shortfalls of 20 and 50, so 50 is needed.
        // Without any gem requirement the result is int.MinValue, which leads to the alert.
        var missing = failedRequirements
            .Where(requirement => requirement is { RequirementType: RequirementType.ResourceRequirement, CheckSubjectId: OutOfPremiumCurrency })
            .Select(requirement => requirement.CheckAmount - GameState.Player.GetResourceValue(OutOfPremiumCurrency, GameTime.Now, includeExpiring: true));
        return DisplayOutOfPremium(missing.DefaultIfEmpty(int.MinValue).Max());
    }

    public static Task<bool> DisplayOutOfPremium(int additionalPremiumRequired)
    {
        int package = GetSufficientPremiumPackage(additionalPremiumRequired);
        if (package != -1)
        {
            // The package dialog isn't awaited: the caller gets false at once, whatever the player
            // does there.
            GenericPackageDialog.Display(package).WrapErrors();
            return Task.FromResult(false);
        }

        return Display(Loc.alize("oor_header"), Loc.alize("oor_body"), Loc.alize("oor_button"), systemLayer: true);
    }

    /// <summary>Returns the template id of the cheapest sufficient package in the catalogue, or -1 if there is none.</summary>
    public static int GetSufficientPremiumPackage(int additionalPremiumRequired)
    {
        if (additionalPremiumRequired < 0)
        {
            return -1;
        }

        var templates = ServiceLocator.GlobalEntityTemplateManager;
        var items = templates.GetEntityTemplateById(KnownETs.PremiumCurrencyCatalog)?.Components?.ShopCatalog?.Contents ?? [];
        // MinBy returns null if no package qualifies, which becomes -1.
        return items.Select(item => templates.GetEntityTemplateById(item.IapEntityTemplateId))
            .Where(package => package?.Components?.Iap?.Grants.Any(IsEnough) == true)
            .MinBy(package => package!.Components.Iap.MsrpPennies)?.EntityTemplateId ?? -1;

        // A single grant must cover the shortfall; several smaller grants in one package aren't
        // added up.
        bool IsEnough(Grant grant) =>
            grant is { GrantType: GrantType.ResourceGrant, GrantSubjectId: OutOfPremiumCurrency } && grant.GrantAmount >= additionalPremiumRequired;
    }
}

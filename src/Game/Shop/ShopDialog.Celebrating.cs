namespace Studio.Game;

// What every dialog that sells something shows after a purchase.
public sealed partial class ShopDialog
{
    /// <summary>Shows what was bought, above everything, and doesn't wait for it.</summary>
    public static void CelebrateGrants(IEnumerable<Grant> grants) => AwaitCelebrateGrants(grants).WrapErrors();

    /// <summary>Ends when the celebration closes.</summary>
    public static Task AwaitCelebrateGrants(IEnumerable<Grant> grants) => IAPCelebrationDialog.Display(grants, isSystemDialog: true);

    /// <summary>Shows what a product holds, above everything, and doesn't wait for it.</summary>
    public static void CelebrateIAPPurchase(EntityTemplate product) => AwaitCelebrateIAPPurchase(product, onSystemLayer: true).WrapErrors();

    /// <inheritdoc cref="AwaitCelebrateGrants"/>
    public static Task AwaitCelebrateIAPPurchase(EntityTemplate product, bool onSystemLayer) =>
        IAPCelebrationDialog.Display(product.Components.Iap.Grants, onSystemLayer);

    /// <summary>What the player would get now: one grant for each resource, then all others.</summary>
    public static List<Grant> GetRequirementPassingFlattenedAndOtherGrants(IList<Grant> grants) =>
        GrantManager.GetFlattenedAndOtherGrants(ServiceLocator.Grants.GetRequirementPassingGrants(grants));

    /// <inheritdoc cref="GetRequirementPassingFlattenedAndOtherGrants(IList{Grant})"/>
    public static List<Grant> GetRequirementPassingFlattenedAndOtherGrants(EntityTemplate product) =>
        GetRequirementPassingFlattenedAndOtherGrants(product.Components.Iap.Grants);

    /// <inheritdoc cref="GetRequirementPassingFlattenedAndOtherGrants(IList{Grant})"/>
    public static List<Grant> GetRequirementPassingFlattenedAndOtherGrants(ShopViewItem item) =>
        GetRequirementPassingFlattenedAndOtherGrants(item.ShopItem.Contents);
}

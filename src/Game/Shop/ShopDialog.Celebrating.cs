namespace Studio.Game;

// Celebrates purchases. Used by all dialogs that sell something.
public sealed partial class ShopDialog
{
    /// <summary>Shows the received grants on top of everything, without waiting for the player to close them.</summary>
    public static void CelebrateGrants(IEnumerable<Grant> grants) => AwaitCelebrateGrants(grants).WrapErrors();

    /// <summary>Shows the received grants on top of everything. Completes when the player closes the celebration.</summary>
    public static Task AwaitCelebrateGrants(IEnumerable<Grant> grants) => IAPCelebrationDialog.Display(grants, isSystemDialog: true);

    /// <summary>Shows the contents of a product on top of everything, without waiting for the player to close them.</summary>
    public static void CelebrateIAPPurchase(EntityTemplate product) => AwaitCelebrateIAPPurchase(product, onSystemLayer: true).WrapErrors();

    /// <summary>Shows the contents of a product. Completes when the player closes the celebration.</summary>
    public static Task AwaitCelebrateIAPPurchase(EntityTemplate product, bool onSystemLayer) =>
        IAPCelebrationDialog.Display(product.Components.Iap.Grants, onSystemLayer);

    /// <summary>Returns what the player would currently receive: one combined grant for each resource, followed by all other grants.</summary>
    public static List<Grant> GetRequirementPassingFlattenedAndOtherGrants(IList<Grant> grants) =>
        GrantManager.GetFlattenedAndOtherGrants(ServiceLocator.Grants.GetRequirementPassingGrants(grants));

    /// <inheritdoc cref="GetRequirementPassingFlattenedAndOtherGrants(IList{Grant})"/>
    public static List<Grant> GetRequirementPassingFlattenedAndOtherGrants(EntityTemplate product) =>
        GetRequirementPassingFlattenedAndOtherGrants(product.Components.Iap.Grants);

    /// <inheritdoc cref="GetRequirementPassingFlattenedAndOtherGrants(IList{Grant})"/>
    public static List<Grant> GetRequirementPassingFlattenedAndOtherGrants(ShopViewItem item) =>
        GetRequirementPassingFlattenedAndOtherGrants(item.ShopItem.Contents);
}

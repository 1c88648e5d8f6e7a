using Studio.Engine;

namespace Studio.Game;

/// <summary>Celebrates a world that is built, and what it has brought.</summary>
public sealed class DecorationCompletedDialog : BaseDialog<DecorationCompletedDialogParams>
{
    public ShopBundleSingleItem ItemTemplate = null!;
    public Picture World = null!;

    private List<ShopBundleSingleItem> _items = [];

    /// <summary>Ends when the player has closed it. The rewards must have been granted before.</summary>
    public static Task<bool> Display(IReadOnlyList<Grant> rewards, AssetRef image) =>
        new DecorationCompletedDialogParams { Rewards = rewards, Image = image, Flight = new(rewards) }.Open();

    protected override void Show()
    {
        UIUtils.SetSprite(World, Parameters.Image).WrapErrors();
        var template = ItemTemplate.SceneObject;
        _items = [.. Parameters.Rewards.Select(_ => template.Clone(template.Parent).GetComponent<ShopBundleSingleItem>()!)];
        ShopBundleSingleItem.PopulateShopBundleItemsFromGrants(_items, [.. Parameters.Rewards]);
        template.SetActive(false);
        ServiceLocator.Sound.PlayClip("LevelComplete");
    }

    /// <summary>What was won flies into the purses, also those below the dialog.</summary>
    protected override void BeforeClose() => Parameters.Flight.SendAll(_items).WrapErrors();
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Celebrates a completed world and shows its rewards.</summary>
public sealed class DecorationCompletedDialog : BaseDialog<DecorationCompletedDialogParams>
{
    public ShopBundleSingleItem ItemTemplate = null!;
    public Picture World = null!;

    private List<ShopBundleSingleItem> _items = [];

    /// <summary>Completes when the player closes the dialog. The rewards must already have been granted.</summary>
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

    /// <summary>The rewards fly into their purses, including those below the dialog.</summary>
    protected override void BeforeClose() => Parameters.Flight.SendAll(_items).WrapErrors();
}

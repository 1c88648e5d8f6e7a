/*
 * Fills a list cell with either a shop item or a plain row. OnNewDataReceived compares the layout
 * of the new data with the loaded one, calls Load only if they differ, and then passes the data to
 * the item's view or to the row's label. _layout, _loaded and LoadedItem describe the same loaded
 * content, so Load sets them together.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A cell of the shop's list. Its content is created from the layout of its item.</summary>
public sealed class ShopListVerticalItemContainer : ListCellItem
{
    private static readonly Logger _log = Logger.For<ShopListVerticalItemContainer>();

    public SceneObject Container = null!;

    private string _layout = "";
    private SceneObject? _loaded;

    public ShopItemViewBase? LoadedItem { get; private set; }

    /// <summary>Returns the layout for an entry of the shop.</summary>
    public static string LayoutOf(ListCellData? data) => data is ShopViewItem item ? item.ShopItem.GetItemLayoutPath() : (data as ShopRow)?.Layout ?? "";

    public override void OnNewDataReceived()
    {
        string layout = LayoutOf(Data);
        // Entries with the same layout reuse the loaded object and are only rendered again. The
        // second test reloads content that was destroyed or failed to load.
        if (layout != _layout || !_loaded.Exists())
        {
            Load(layout);
        }

        switch (Data)
        {
            // LoadedItem is null if loading failed or the layout has no item view.
            case ShopViewItem item when LoadedItem is not null:
                LoadedItem.Render(item);
                break;
            case ShopRow row:
                _loaded?.GetComponentInChildren<TextLabel>(includeInactive: true).SafeSetText(row.Text);
                break;
        }
    }

    public override void Refresh() => LoadedItem.Live()?.Refresh();

    private void Load(string layout)
    {
        _loaded.Live()?.Destroy();
        // Set even if loading fails. The next data still causes a new attempt, because _loaded is
        // null then.
        _layout = layout;
        _loaded = ServiceLocator.AssetManager.CreateAssetSync(layout);
        LoadedItem = _loaded?.GetComponent<ShopItemViewBase>();
        if (_loaded is null)
        {
            _log.Error($"Failed to load the layout of item {(Data as ShopViewItem)?.ShopItem.ItemId}");
            return;
        }

        _loaded.SetParent(Container);
        _loaded.Transform.Stretch();
    }
}

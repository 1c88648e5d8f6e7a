using Studio.Engine;

namespace Studio.Game;

// Lists all shelves below each other.
public sealed partial class ShopDialog
{
    private const string ShelfTitle = "UI/Shop/ShelfTitle";
    private const string CodeRow = "UI/Shop/CodeRow";
    private const string LadderRow = "UI/Shop/LadderRow";

    /// <summary>The number of entries that share the line of each entry.</summary>
    private readonly Dictionary<ListCellData, int> _inLine = [];
    private readonly Dictionary<string, ListCellData> _titles = [];

    /// <summary>Updates the list and keeps its scroll position.</summary>
    public void RebuildLayout() => Fill(staysInPlace: true);

    /// <inheritdoc cref="RebuildLayout"/>
    public void ReRenderView() => RebuildLayout();

    /// <summary>Returns the item's height as defined in the content, or else the height of its layout.</summary>
    public float GetShopItemSize(ListCellData cell) =>
        cell is ShopViewItem { ShopItem.ItemHeight: > 0 and var height } ? height
        : ServiceLocator.AssetManager.LoadAsset<SceneObject>(ShopListVerticalItemContainer.LayoutOf(cell)).Result?.Transform.Height ?? 0;

    /// <summary>Scrolls to a shelf.</summary>
    public void ScrollTo(string shelfName, float seconds = 0.4f)
    {
        if (_titles.TryGetValue(shelfName, out var title))
        {
            List.Scroller.JumpTo(title.CellIndex, ease: Ease.OutCubic, seconds: seconds);
        }
    }

    private void Fill(bool staysInPlace)
    {
        List<ListCellData> cells = [];
        _inLine.Clear();
        _titles.Clear();
        if (ServiceLocator.ProgressiveIap.HasSteps)
        {
            cells.Add(new ShopRow(LadderRow, Loc.alize("progressive_title")));
        }

        foreach (var (shelf, all) in ServiceLocator.ShopManager.GetMainView().AllVisibleShelves)
        {
            var items = all.Where(item => ServiceLocator.Requirements.CheckVisibleAndUnlocked(item.ShopItem, GameState.Player, GameTime.Now) && CanBePaid(item)).ToList();
            if (items.Count > 0)
            {
                cells.Add(_titles[shelf.ShelfName] = new ShopRow(ShelfTitle, Loc.alize(LocalizationSheet.Shop, "shop_tab_" + shelf.ShelfName)));
                items.ForEach(item => item.ContainingDialog = this);
                SpreadOverLines(items);
                cells.AddRange(items);
            }
        }

        cells.Add(new ShopRow(CodeRow, Loc.alize("promo_code_button")));
        List.Populate(cells, staysInPlace);
    }

    private static bool CanBePaid(ShopViewItem item) => SpawnRewardedVideo.IsPossible || SkipIts.CanSkip
        || ServiceLocator.AssetManager.LoadAsset<ShopItemViewBase>(ShopListVerticalItemContainer.LayoutOf(item)).Result?.IsForVideos != true;

    /// <summary>
    /// Distributes items of the same type evenly over the lines. For example, four items with a maximum of three per line are shown as two and two.
    /// </summary>
    private void SpreadOverLines(List<ShopViewItem> items)
    {
        for (int first = 0, count; first < items.Count; first += count)
        {
            string layout = ShopListVerticalItemContainer.LayoutOf(items[first]);
            count = items.Skip(first).TakeWhile(item => ShopListVerticalItemContainer.LayoutOf(item) == layout).Count();
            int most = ServiceLocator.AssetManager.LoadAsset<ShopItemViewBase>(layout).Result?.MostInLine ?? 1;
            int lines = (count + most - 1) / most;
            for (int i = 0, line = 0; line < lines; line++)
            {
                int inLine = (count - i + lines - line - 1) / (lines - line);
                for (int end = i + inLine; i < end; i++)
                {
                    _inLine[items[first + i]] = inLine;
                }
            }
        }
    }
}

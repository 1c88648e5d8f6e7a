namespace Studio.Game;

/// <summary>Everything that the player has collected, the newest first.</summary>
public sealed class CollectionSummaryDialog : BaseDialog<CollectionSummaryDialogParameters>
{
    public ScrollingGridView Grid = null!;

    /// <summary>Shown while there is nothing yet.</summary>
    public TextLabel EmptyText = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new CollectionSummaryDialogParameters().Open();

    protected override void Show()
    {
        Grid.Init();
        List<CollectionSummaryItemData> cells =
        [
            .. GameState.Player.CollectibleTimestamps
                .Select(entry => new CollectionSummaryItemData { EntityTemplateId = entry.Key, LastAwarded = entry.Value })
                .OrderByDescending(item => item.LastAwarded),
        ];
        Grid.Populate(cells);
        EmptyText.SceneObject.SetActive(cells.Count == 0);
    }
}

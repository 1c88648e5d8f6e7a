namespace Studio.Game;

/// <summary>Lists everything that the player has collected, newest first.</summary>
public sealed class CollectionSummaryDialog : BaseDialog<CollectionSummaryDialogParameters>
{
    public ScrollingGridView Grid = null!;

    /// <summary>Shown while the list is empty.</summary>
    public TextLabel EmptyText = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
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

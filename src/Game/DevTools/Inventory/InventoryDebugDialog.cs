namespace Studio.Game;

/// <summary>All that the player can own, with ways to change how much it is.</summary>
public sealed class InventoryDebugDialog : BaseDialog<InventoryDebugDialogParams>
{
    public ScrollingListView ScrollView = null!;

    /// <summary>Ends when the dialog has closed.</summary>
    public static Task<bool> Display() => new InventoryDebugDialogParams().Show<InventoryDebugDialogParams>().Promise.Task;

    protected override void Show()
    {
        ScrollView.Init();
        ScrollView.Populate(GameState.Player.GetEntityTemplatesByTag(EntityTag.Resource, includeAbstract: false)
            .Select(resource => new InventoryDebugItemData { ResourceEt = resource }));
    }
}

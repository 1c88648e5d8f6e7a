namespace Studio.Game;

/// <summary>Lists all resources, and lets developers change their amounts.</summary>
public sealed class InventoryDebugDialog : BaseDialog<InventoryDebugDialogParams>
{
    public ScrollingListView ScrollView = null!;

    /// <summary>Completes when the dialog has closed.</summary>
    public static Task<bool> Display() => new InventoryDebugDialogParams().Show<InventoryDebugDialogParams>().Promise.Task;

    protected override void Show()
    {
        ScrollView.Init();
        ScrollView.Populate(GameState.Player.GetEntityTemplatesByTag(EntityTag.Resource, includeAbstract: false)
            .Select(resource => new InventoryDebugItemData { ResourceEt = resource }));
    }
}

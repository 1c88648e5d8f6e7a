namespace Studio.Game;

/// <summary>
/// Explains the daily chests, which are filled by banked points: how many points each of them takes, and which are already open today.
/// </summary>
public sealed class ChestHelpDialog : BaseDialog<ChestHelpDialogParameters>
{
    public List<HelpChest> Chests = [];
    public TurnProgressChestView ChestView = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new ChestHelpDialogParameters().Open();

    protected override void Show()
    {
        ChestView.Render();
        var chests = TurnProgressChestManager.TurnProgressChestComponent.Tuning;
        int opened = TurnProgressChestManager.CountOpened(GameState.Player, GameTime.NowLocal);
        Chests.ShowEach([.. chests.Index()], (view, chest) => view.Setup(chest.Item, isOpen: chest.Index < opened, isNext: chest.Index == opened));

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnChestHelpDialogOpened = new() });
    }

    protected override void AfterClose() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnChestHelpDialogClosed = new() });
}

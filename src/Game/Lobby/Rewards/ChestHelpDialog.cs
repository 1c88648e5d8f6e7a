namespace Studio.Game;

/// <summary>Explains the chests that fill with each turn, and how many points each of them takes.</summary>
public sealed class ChestHelpDialog : BaseDialog<ChestHelpDialogParameters>
{
    private const string SeenFlag = "chest_help_seen";

    public List<TextLabel> ChestLabels = [];
    public TurnProgressChestView ChestView = null!;

    public static bool HasSeen => GameState.Player.Flags.ContainsKey(SeenFlag);

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new ChestHelpDialogParameters().Open();

    protected override void Show()
    {
        SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        ChestView.Render();
        var chests = TurnProgressChestManager.TurnProgressChestComponent.Tuning;
        for (int i = 0; i < Math.Min(chests.Count, ChestLabels.Count); i++)
        {
            ChestLabels[i].Text = Loc.alize("chest_help_turns", "turns", StringUtils.FormatNumber(chests[i].Goal));
        }

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnChestHelpDialogOpened = new() });
    }

    protected override void AfterClose() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { TurnChestHelpDialogClosed = new() });
}

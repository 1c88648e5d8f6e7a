namespace Studio.Game;

/// <summary>Asks for the tasks of the day.</summary>
public sealed class DailyTasksDialogParameters : BaseDialogParams<bool>
{
    public DailyTasksDialogParameters()
    {
        AssetName = "UI/Achievements/" + nameof(DailyTasksDialog);
        Result = true;
    }
}

namespace Studio.Game;

/// <summary>Asks for the tasks of the day.</summary>
public sealed class DailyTasksDialogParameters : BaseDialogParams<bool>
{
    public DailyTasksDialogParameters()
    {
        Result = true;
    }
}

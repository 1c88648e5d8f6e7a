/*
 * Presets the result to true, so the awaited Display yields true unless something changes it.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="DailyTasksDialog"/>.</summary>
public sealed class DailyTasksDialogParameters : BaseDialogParams<bool>
{
    public DailyTasksDialogParameters()
    {
        Result = true;
    }
}

namespace Studio.Game;

/// <summary>Asks to explain the chests of the day.</summary>
public sealed class ChestHelpDialogParameters : BaseDialogParams<bool>
{
    public ChestHelpDialogParameters()
    {
        Result = true;
    }
}

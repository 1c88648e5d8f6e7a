namespace Studio.Game;

/// <summary>Asks to explain a golden day.</summary>
public sealed class TornivoGoldenHelpDialogParameters : BaseDialogParams<bool>
{
    public TornivoGoldenHelpDialogParameters()
    {
        Result = true;
    }
}

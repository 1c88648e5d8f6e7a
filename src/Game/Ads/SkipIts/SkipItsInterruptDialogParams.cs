namespace Studio.Game;

/// <summary>Asks whether the player wants to skip a video.</summary>
public sealed class SkipItsInterruptDialogParams : BaseDialogParams<bool>
{
    public SkipItsInterruptDialogParams()
    {
        IsSystemDialog = true;
    }
}

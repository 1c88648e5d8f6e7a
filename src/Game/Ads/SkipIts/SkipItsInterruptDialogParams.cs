namespace Studio.Game;

/// <summary>Parameters of <see cref="SkipItsInterruptDialog"/>. The result is true if the player now has a Skip-It.</summary>
public sealed class SkipItsInterruptDialogParams : BaseDialogParams<bool>
{
    public SkipItsInterruptDialogParams()
    {
        IsSystemDialog = true;
    }
}

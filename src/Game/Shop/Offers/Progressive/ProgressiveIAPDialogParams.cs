namespace Studio.Game;

/// <summary>Asks for the ladder of steps.</summary>
public sealed class ProgressiveIAPDialogParams : BaseDialogParams<bool>
{
    public ProgressiveIAPDialogParams()
    {
        Result = true;
    }
}

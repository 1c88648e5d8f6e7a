/*
 * Presets the result to true, which ProgressiveIAPDialog itself never changes.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="ProgressiveIAPDialog"/>.</summary>
public sealed class ProgressiveIAPDialogParams : BaseDialogParams<bool>
{
    public ProgressiveIAPDialogParams()
    {
        Result = true;
    }
}

/*
 * Builds the asset path from the dialog's class name, so renaming that class changes the path.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="LeagueDivisionsDialog"/>.</summary>
public sealed class LeagueDivisionDialogParams : BaseDialogParams<bool>
{
    public LeagueDivisionDialogParams()
    {
        AssetName = "UI/Leagues/" + nameof(LeagueDivisionsDialog);
        Result = true;
    }
}

/*
 * Points the dialog's parameters at the asset path "UI/DevTools/DeveloperSettingsDialog", whose
 * last segment follows the class name.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="DeveloperSettingsDialog"/>.</summary>
public sealed class DeveloperDialogParams : DeveloperToolParams
{
    public DeveloperDialogParams() => AssetName = "UI/DevTools/" + nameof(DeveloperSettingsDialog);
}

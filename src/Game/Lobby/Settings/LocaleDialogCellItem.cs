/*
 * Shows one language of the grid, marks it if it is the current one, and hands a tap to
 * LocaleDialog, which asks before switching.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The button for a language.</summary>
public sealed class LocaleDialogCellItem : GridCellItem
{
    public TextLabel TextLabel = null!;
    public SceneObject ChosenMark = null!;

    /// <summary>
    /// The cast holds because LocaleDialog.Show populates the grid with this type only.
    /// </summary>
    private LocaleDialogCellData Language => (LocaleDialogCellData)Data!;

    public override void OnNewDataReceived()
    {
        TextLabel.Text = Language.LocaleDisplayString;
        ChosenMark.SetActive(Language.LocaleCode == ServiceLocator.Preferences.Locale);
    }

    private Task OnClick() => LocaleDialog.OnLocaleClicked(Language);
}

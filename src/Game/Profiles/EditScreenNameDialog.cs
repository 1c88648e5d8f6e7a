/*
 * Offers the player's current name for editing and closes once ScreenNames.Save reports no fault.
 * The name remembered in Show decides on submit whether there is anything to save.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets the player change only their name.</summary>
public sealed class EditScreenNameDialog : BaseDialog<EditScreenNameDialogParams>
{
    public InputField InputText = null!;
    public TextLabel ErrorText = null!;

    private string _originalText = "";

    public static Task<bool> Display() => new EditScreenNameDialogParams().Open();

    protected override void Show()
    {
        InputText.Text = _originalText = ServiceLocator.Social.Profiles.Me!.ScreenNameWithoutSuffix;
        InputText.Changed += _ => ErrorText.Text = "";
        ErrorText.Text = "";
        InputText.TakeFocus();
    }

    private async Task OnSubmitClicked()
    {
        ErrorText.Text = "";
        // An unchanged name skips the save and just closes. A fault is shown and the focus returns
        // to the field for another try.
        if (InputText.Text != _originalText && await ScreenNames.Save(InputText.Text) is { } fault)
        {
            ErrorText.Text = fault;
            InputText.TakeFocus();
            return;
        }

        Close();
    }
}

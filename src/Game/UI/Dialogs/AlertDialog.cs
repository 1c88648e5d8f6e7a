using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a message to the player.</summary>
public sealed partial class AlertDialog : BaseDialog<AlertDialogParams>
{
    public Label BodyText = null!;
    public Label ButtonText = null!;

    /// <summary>Completes with true if the player pressed the button, or false if the dialog was closed in another way.</summary>
    public static Task<bool> Display(string header, string body, string buttonText = "", bool systemLayer = false) =>
        new AlertDialogParams { Header = header, Body = body, ButtonText = buttonText, IsSystemDialog = systemLayer }.Open();

    protected override void Show()
    {
        HeaderText.Text = Parameters.Header;
        BodyText.Text = Parameters.Body;
        ButtonText.Text = Parameters.ButtonText is { Length: > 0 } text ? text : Loc.alize(LocalizationSheet.Embedded, "buttontext_ok");
    }

    private void OnOkClicked()
    {
        Parameters.Result = true;
        Close();
    }
}

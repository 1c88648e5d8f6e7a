using Studio.Engine;

namespace Studio.Game;

/// <summary>Tells the player something.</summary>
public sealed partial class AlertDialog : BaseDialog<AlertDialogParams>
{
    public Label BodyText = null!;
    public Label ButtonText = null!;

    /// <summary>Ends with true when the player pressed the button, with false when the dialog closed in another way.</summary>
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

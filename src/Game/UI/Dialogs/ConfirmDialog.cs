/*
 * Asks a yes-or-no question and delivers the answer through a callback, a task or both. Display
 * fills the parameters and hands them to the UI manager, which shows or queues the dialog. Closing
 * ends the parameters in BeforeClose, which runs the callback and completes the promise; the base
 * class ends them again later, which then has no effect.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks the player a question. Closing it without an answer means no.</summary>
public sealed class ConfirmDialog : BaseDialog<ConfirmDialogParameters>
{
    public Label BodyText = null!;
    public Label OKButtonText = null!;
    public Label RedOKButtonText = null!;
    public Label CancelButtonText = null!;
    public SceneObject GreenButton = null!;
    public SceneObject RedButton = null!;
    public SceneObject QuestionPicture = null!;
    public SceneObject WarningPicture = null!;

    public static ConfirmDialogParameters Display(
        ConfirmDisposition disposition, string header, string body, Action<bool>? callback, string confirmText = "", string cancelText = "", bool systemLayer = false)
    {
        var parameters = new ConfirmDialogParameters
        {
            Disposition = disposition,
            Header = header,
            Body = body,
            Callback = callback,
            ConfirmText = confirmText,
            CancelText = cancelText,
            IsSystemDialog = systemLayer,
        };
        ServiceLocator.UI.ShowDialog(parameters);
        // Returned at once, usually before there is an answer; await its Promise to get one.
        return parameters;
    }

    /// <summary>Completes with the player's answer.</summary>
    public static Task<bool> DisplayAsync(
        ConfirmDisposition disposition, string header, string body, string confirmText = "", string cancelText = "", bool systemLayer = false) =>
        Display(disposition, header, body, null, confirmText, cancelText, systemLayer).Promise.Task;

    public static ConfirmDialogParameters DisplayWarning(string body, Action<bool>? callback) =>
        Display(ConfirmDisposition.Warning, Loc.alize("confirm_warning_header"), body, callback);

    protected override void Show()
    {
        HeaderText.Text = Parameters.Header;
        BodyText.Text = Parameters.Body;
        // Both confirm buttons get the text, because the disposition decides below which of them
        // is visible.
        OKButtonText.Text = RedOKButtonText.Text = Or(Parameters.ConfirmText, "buttontext_ok");
        CancelButtonText.Text = Or(Parameters.CancelText, "buttontext_cancel");
        // Only Warning selects the red button and the warning picture; Unknown, Neutral and
        // Positive look the same.
        bool isWarning = Parameters.Disposition == ConfirmDisposition.Warning;
        RedButton.SetActive(isWarning);
        WarningPicture.SetActive(isWarning);
        GreenButton.SetActive(!isWarning);
        QuestionPicture.SetActive(!isWarning);
    }

    /// <summary>Returns the answer before the closing animation.</summary>
    protected override void BeforeClose() => Parameters.End();

    private static string Or(string text, string key) => text.Length > 0 ? text : Loc.alize(LocalizationSheet.Embedded, key);

    private void OnConfirmClicked()
    {
        // Must be set before Close, which delivers the result immediately.
        Parameters.Result = true;
        Close();
    }

    /// <summary>
    /// Result keeps its initial false, so cancelling gives the same answer as the back key.
    /// </summary>
    private void OnCancelClicked() => Close();
}

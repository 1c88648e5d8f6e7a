using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks for a line of text. The field is at the lower edge, like above a phone's keyboard. Enter or the button submits it.</summary>
public sealed class FullScreenKeyboardDialog : BaseDialog<FullScreenKeyboardDialogParams>
{
    public InputField Text = null!;

    public static Task<KeyboardEntryResult> Display(string initialText, InputKind type = InputKind.Any, int maxLength = 0) => new FullScreenKeyboardDialogParams
    {
        InitialText = initialText,
        KeyboardType = type,
        MaxLength = maxLength,
        IsSystemDialog = true,
        Result = new KeyboardEntryResult(),
    }.Open();

    protected override void Show()
    {
        Text.Kind = Parameters.KeyboardType;
        Text.Limit = Parameters.MaxLength;
        Text.Text = Parameters.InitialText;
        Text.TakeFocus();
        Text.Select(Text.Text.Length, Text.Text.Length);
    }

    protected override void BeforeClose() => Parameters.Result.TextEntry = Text.Text;

    private void OnSubmitClicked()
    {
        Parameters.Result.DidSubmit = true;
        Close();
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks whether the player wants to pay a price in coins. If they can't afford it, the price is red, but they can still confirm.</summary>
public sealed class ConfirmSpendDialog : BaseDialog<ConfirmSpendDialogParameters>
{
    public Label BodyText = null!;
    public Label OKButtonText = null!;
    public Label CancelButtonText = null!;

    /// <summary>The style of a price that the player can't afford.</summary>
    public TextStyle InvalidStyle = new();

    public static Task<ConfirmSpendResult> Display(string header, string body, int cost, bool canAfford, string cancelText) => new ConfirmSpendDialogParameters
    {
        Header = header,
        Body = body,
        CancelText = cancelText,
        Result = new ConfirmSpendResult { Cost = cost, CanAfford = canAfford },
    }.Open();

    protected override void Show()
    {
        HeaderText.Text = Parameters.Header;
        BodyText.Text = Parameters.Body;
        CancelButtonText.Text = Parameters.CancelText;
        OKButtonText.Text = StringUtils.FormatNumber(Parameters.Result.Cost);
        if (!Parameters.Result.CanAfford)
        {
            OKButtonText.Style = InvalidStyle;
        }
    }

    private void OnConfirmClicked()
    {
        Parameters.Result.UserConfirmed = true;
        Close();
    }

    private void OnCancelClicked() => Close();
}

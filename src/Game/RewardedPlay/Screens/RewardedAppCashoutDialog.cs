/*
 * Turns the player's balance into a gift card order. Show fills the form from the stored name and
 * email; a click validates the input, queues changed details, sends the order and then closes the
 * dialog. The dialog's result tells the opener that an order was attempted, not that it succeeded.
 * Config and the rewarded user must be loaded before it opens, since both are read without null
 * checks.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks for the recipient of the gift card, and orders it for the whole balance.</summary>
public sealed class RewardedAppCashoutDialog : BaseDialog<RewardedAppCashoutDialogParams>
{
    public TextLabel BalanceText = null!;

    /// <summary>The legal text required by the partner that sends the cards.</summary>
    public TextLabel DisclosureText = null!;
    public InputField NameInput = null!;
    public InputField EmailInput = null!;
    public InputField EmailAgainInput = null!;
    public TextLabel ErrorText = null!;

    private static RewardedPlayManager Rewards => ServiceLocator.RewardedPlay;

    /// <summary>
    /// Statistics use the English product name. Choices without a product, which include the
    /// donation card, are all counted as "multi-product".
    /// </summary>
    private string ProductName => Parameters.Choice.Product?.EnglishName ?? "multi-product";

    /// <summary>The result is true if the player has tried to order the card, whether or not it succeeded.</summary>
    public static Task<bool> Display(GiftCardChoice choice) => new RewardedAppCashoutDialogParams { Choice = choice }.Open();

    protected override void Show()
    {
        HeaderText.Text = Parameters.Choice.Name;
        BalanceText.Text = GameState.RewardedUser!.FormatedUSDPenniesBalance;
        DisclosureText.Text = Rewards.Config!.RewardGiftCardConfig.GetDisclosure(Parameters.Choice.Product);
        (NameInput.Text, EmailInput.Text, ErrorText.Text) = (GameState.Player.RewardedAppName, GameState.Player.RewardedAppEmail, "");
        Stats.Count(StatsAction.cashout_request, (StatsProp.type, ProductName));
    }

    private async Task OnCashoutClicked()
    {
        string name = NameInput.Text.Trim();
        string email = EmailInput.Text.Trim();
        // The first failing check wins. Two empty email fields match each other, so they get past
        // the comparison and give "rewarded_error_no_email"; an address typed only once gives
        // "rewarded_error_match".
        string? mistake = name.Length == 0 ? "rewarded_error_name"
            : email != EmailAgainInput.Text.Trim() ? "rewarded_error_match"
            : email.Length == 0 ? "rewarded_error_no_email"
            : !email.IsValidEmail() ? "rewarded_error_email"
            : null;
        ErrorText.Text = mistake is null ? "" : Loc.alize(mistake);
        if (mistake is not null)
        {
            return;
        }

        var player = GameState.Player;
        // Queues the details only when one has changed. The command isn't awaited, so the order
        // gets the name and email directly instead of reading them from the player.
        if (name != player.RewardedAppName || email != player.RewardedAppEmail)
        {
            RewardedAppDetailsCommand.Create(email, name).Enqueue().WrapErrors();
        }

        // Set before the order is sent, so a failed order also returns true. Leaving at a
        // validation error keeps the result unset and the form open.
        Parameters.Result = true;
        await Withdraw(email, name, GameState.RewardedUser!.USDPenniesBalance);
        Close();
    }

    /// <summary>
    /// The pennies are the balance read before the order. They serve only the statistics and the
    /// success dialog; the order call itself isn't given an amount.
    /// </summary>
    private async Task Withdraw(string email, string name, int pennies)
    {
        var order = await LoadingScreen.During(
            Loc.alize("refreshing_title"),
            () => Rewards.Withdraw(email, name, Parameters.Choice.CampaignId, Parameters.Choice.ProductId),
            Loc.alize("refreshing_body"));
        // A null order means failure: it is counted, and the player sees an alert instead of the
        // success dialog.
        if (order is null)
        {
            Stats.Count(StatsAction.gp_cashout_select, (StatsProp.type, ProductName), (StatsProp.usd_pennies, pennies), (StatsProp.success, false));
            Stats.Count(StatsAction.cashout_failed, (StatsProp.type, ProductName));
            await AlertDialog.Display(Loc.alize("rewarded_failed_title"), Loc.alize("rewarded_failed_body"), systemLayer: true);
            return;
        }

        Stats.Count(
            StatsAction.gp_cashout_select,
            (StatsProp.type, ProductName), (StatsProp.usd_pennies, pennies), (StatsProp.order_id, order.OrderId), (StatsProp.success, true));
        Stats.Count(StatsAction.cashout_completed, (StatsProp.type, ProductName), (StatsProp.usd_pennies, pennies), (StatsProp.order_id, order.OrderId));
        await RewardedAppCashoutSuccessDialog.Display(pennies, order.RequiresApproval);
    }
}

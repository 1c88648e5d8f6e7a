/*
 * Shows the pot handed to Display with the current retry price, and leaves the payment to
 * PickPrizeManager.Retry. Result is set to true only after that succeeds.
 */
namespace Studio.Game;

/// <summary>Shows that the pot is lost, and offers to save it for gems. The result is whether it was saved.</summary>
public sealed class PickPrizeLoseDialog : BaseDialog<PickPrizeDialogParams>
{
    private const string Source = "pick_prize_lose_dialog";

    public PickPrizePot Pot = null!;
    public TextLabel CoinCostText = null!;

    private static PickPrizeManager Game => ServiceLocator.PickPrize;

    public static Task<bool> Display(IReadOnlyList<Grant> pot) => new PickPrizeDialogParams(nameof(PickPrizeLoseDialog)) { Pot = pot }.Open();

    protected override void Show()
    {
        Pot.Show(Parameters.Pot);
        CoinCostText.Text = StringUtils.FormatNumber(Game.GetRetryCoinCost());
        ServiceLocator.Sound.PlayClip("LoseHeart");
    }

    /// <summary>
    /// Neither a loss nor a retry changes Stage, so the level reported is the one at which the pick
    /// was lost.
    /// </summary>
    protected override void BeforeClose() =>
        Stats.Count(StatsAction.pap_pay_to_continue, (StatsProp.level, Game.GetState().Stage), (StatsProp.accepted, Parameters.Result));

    private async Task OnContinueClicked()
    {
        if (await Game.Retry(Game.GetRetryCoinCost()))
        {
            Parameters.Result = true;
            Close();
        }
        else
        {
            // The dialog isn't closed here, so the player can press again after getting gems. Each
            // press reads the price anew.
            await ShopDialog.Display(ShoppingContext.Coins, Source);
        }
    }
}

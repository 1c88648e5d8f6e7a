/*
 * Passes the caller's grants to a pot display, with the result preset to true before the dialog
 * opens.
 */
namespace Studio.Game;

/// <summary>Shows everything in the pot.</summary>
public sealed class PickPrizeRewardsDialog : BaseDialog<PickPrizeDialogParams>
{
    public PickPrizePot Pot = null!;

    public static Task<bool> Display(IReadOnlyList<Grant> pot) => new PickPrizeDialogParams(nameof(PickPrizeRewardsDialog)) { Pot = pot, Result = true }.Open();

    protected override void Show() => Pot.Show(Parameters.Pot);
}

namespace Studio.Game;

/// <summary>
/// Asks for confirmation before the pot is paid and the run ends. The result is true if the player continues, which closing the dialog also means.
/// </summary>
public sealed class PickPrizeExitDialog : BaseDialog<PickPrizeDialogParams>
{
    public PickPrizePot Pot = null!;
    public PickPrizeRewardPath RewardPath = null!;

    public static Task<bool> Display(IReadOnlyList<Grant> pot) => new PickPrizeDialogParams(nameof(PickPrizeExitDialog)) { Pot = pot, Result = true }.Open();

    protected override void Show()
    {
        Pot.Show(Parameters.Pot);
        RewardPath.Setup(next: false);
    }

    private void OnTakeClicked()
    {
        Parameters.Result = false;
        Close();
    }
}

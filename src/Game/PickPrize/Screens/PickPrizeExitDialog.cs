namespace Studio.Game;

/// <summary>Asks before the pot is taken and the run ends. The answer is whether the player goes on, as whoever just closes the question does.</summary>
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

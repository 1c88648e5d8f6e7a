/*
 * Showing the dialog sets a player flag that turns ShouldDisplay false, while Display ignores the
 * flag, so the help button can open the tutorial again.
 */
namespace Studio.Game;

/// <summary>Explains pick-a-prize.</summary>
public sealed class PickPrizeTutorialDialog : BaseDialog<PickPrizeDialogParams>
{
    private const string SeenFlag = "has_seen_pick_prize_tutorial";

    public static bool ShouldDisplay => ServiceLocator.PickPrize.IsUnlocked && GameState.Player.GetFlag(SeenFlag, 0) == 0;

    public static Task<bool> Display() => new PickPrizeDialogParams(nameof(PickPrizeTutorialDialog)).Open();

    protected override void Show() => SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
}

namespace Studio.Game;

/// <summary>Announces pick-a-prize once, and leads into it.</summary>
public sealed class PickPrizeNewFeatureDialog : BaseDialog<PickPrizeDialogParams>
{
    private const string SeenFlag = "has_seen_pick_prize_new_feature";

    public static bool ShouldDisplay => ServiceLocator.PickPrize.IsUnlocked && GameState.Player.GetFlag(SeenFlag, 0) == 0;

    /// <summary>The answer is whether the player wants to see it.</summary>
    public static Task<bool> Display() => new PickPrizeDialogParams(nameof(PickPrizeNewFeatureDialog)).Open();

    /// <summary>Notes that the player knows the game, and needs no announcement of it.</summary>
    public static void SetSeen()
    {
        if (GameState.Player.GetFlag(SeenFlag, 0) == 0)
        {
            SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        }
    }

    protected override void Show() => SetSeen();

    private void OnGoClicked()
    {
        // It has said all that the greeting would say.
        PickPrizeLandingDialog.SetSeen();
        Parameters.Result = true;
        Close();
    }
}

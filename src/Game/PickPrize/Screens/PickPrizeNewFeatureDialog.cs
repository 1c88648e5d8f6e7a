namespace Studio.Game;

/// <summary>Announces pick-a-prize once, and opens it.</summary>
public sealed class PickPrizeNewFeatureDialog : BaseDialog<PickPrizeDialogParams>
{
    private const string SeenFlag = "has_seen_pick_prize_new_feature";

    public static bool ShouldDisplay => ServiceLocator.PickPrize.IsUnlocked && GameState.Player.GetFlag(SeenFlag, 0) == 0;

    /// <summary>Returns whether the player wants to see it.</summary>
    public static Task<bool> Display() => new PickPrizeDialogParams(nameof(PickPrizeNewFeatureDialog)).Open();

    /// <summary>Notes that the player knows the game, so that it isn't announced.</summary>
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
        // The greeting would only repeat this announcement.
        PickPrizeLandingDialog.SetSeen();
        Parameters.Result = true;
        Close();
    }
}

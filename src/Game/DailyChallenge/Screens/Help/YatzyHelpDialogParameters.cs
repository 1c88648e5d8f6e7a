namespace Studio.Game;

/// <summary>Parameters of <see cref="YatzyHelpDialog"/>.</summary>
public sealed class YatzyHelpDialogParameters : BaseDialogParams<bool>
{
    public YatzyHelpDialogParameters(string dialog)
    {
        AssetName = "UI/DailyChallenge/" + dialog;
        Result = true;
    }

    /// <summary>The flag that records that the player has seen the dialog.</summary>
    public required string SeenFlag { get; init; }

    /// <summary>The number of points needed for the bonus.</summary>
    public int TargetSum { get; init; }
}

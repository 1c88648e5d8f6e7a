namespace Studio.Game;

/// <summary>Asks to explain something about a board with rows to fill.</summary>
public sealed class YatzyHelpDialogParameters : BaseDialogParams<bool>
{
    public YatzyHelpDialogParameters(string dialog)
    {
        AssetName = "UI/DailyChallenge/" + dialog;
        Result = true;
    }

    /// <summary>Notes that the player has seen it.</summary>
    public required string SeenFlag { get; init; }

    /// <summary>The points that bring the bonus.</summary>
    public int TargetSum { get; init; }
}

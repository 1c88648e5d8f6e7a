namespace Studio.Game;

/// <summary>Asks for the levels of a stage.</summary>
public sealed class StageDetailsDialogParameters : BaseDialogParams<bool>
{
    public StageDetailsDialogParameters()
    {
        AssetName = "UI/WordLevels/" + nameof(StageDetailsDialog);
        Result = true;
    }

    public required EntityTemplate StageEntityTemplate { get; init; }
}

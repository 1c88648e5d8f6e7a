namespace Studio.Game;

/// <summary>Asks for the levels of a stage.</summary>
public sealed class StageDetailsDialogParameters : BaseDialogParams<bool>
{
    public StageDetailsDialogParameters()
    {
        Result = true;
    }

    public required EntityTemplate StageEntityTemplate { get; init; }
}

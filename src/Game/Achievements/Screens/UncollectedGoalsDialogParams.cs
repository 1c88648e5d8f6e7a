namespace Studio.Game;

/// <summary>Asks to tell what the goals of the last days have paid.</summary>
public sealed class UncollectedGoalsDialogParams : BaseDialogParams<bool>
{
    public UncollectedGoalsDialogParams()
    {
        Result = true;
    }

    public required IReadOnlyList<Grant> Grants { get; init; }
}

namespace Studio.Game;

/// <summary>Asks to show a gift that the player has just got, once.</summary>
public sealed class SingleTimeGrantDialogParams : BaseDialogParams<bool>
{
    public SingleTimeGrantDialogParams() => Result = true;

    /// <summary>The gift's template, by whose name its texts are found.</summary>
    public required int EntityTemplateId { get; init; }

    public required IReadOnlyList<Grant> Grants { get; init; }
}

namespace Studio.Game;

/// <summary>Parameters of <see cref="SingleTimeGrantDialog"/>.</summary>
public sealed class SingleTimeGrantDialogParams : BaseDialogParams<bool>
{
    public SingleTimeGrantDialogParams() => Result = true;

    /// <summary>The gift's template. The keys of its texts begin with the template's name.</summary>
    public required int EntityTemplateId { get; init; }

    public required IReadOnlyList<Grant> Grants { get; init; }
}

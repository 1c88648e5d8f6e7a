namespace Studio.Game;

/// <summary>Asks whether the player wants a package of gems.</summary>
public sealed class GenericPackageDialogParams : BaseDialogParams<bool>
{
    public required int EntityTemplateId { get; init; }
}

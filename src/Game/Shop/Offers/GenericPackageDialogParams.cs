/*
 * Tells the dialog which product to sell, by entity template id.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="GenericPackageDialog"/>.</summary>
public sealed class GenericPackageDialogParams : BaseDialogParams<bool>
{
    public required int EntityTemplateId { get; init; }
}

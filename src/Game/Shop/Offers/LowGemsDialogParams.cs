/*
 * Carries the product to sell, which must be set on creation.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="LowGemsDialog"/>.</summary>
public sealed class LowGemsDialogParams : BaseDialogParams<bool>
{
    public LowGemsDialogParams()
    {
        IsSystemDialog = true;
    }

    public required int IapEtid { get; init; }
}

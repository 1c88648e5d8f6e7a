/*
 * Carries the product to sell, which must be set on creation.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="PerfectDealBundleDialog"/>.</summary>
public sealed class PerfectDealBundleDialogParams : BaseDialogParams<bool>
{
    public required int IapEtid { get; init; }
}

namespace Studio.Game;

/// <summary>Asks whether a player without gems wants a bundle.</summary>
public sealed class PerfectDealBundleDialogParams : BaseDialogParams<bool>
{
    public required int IapEtid { get; init; }
}

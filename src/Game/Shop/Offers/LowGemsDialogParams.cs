namespace Studio.Game;

/// <summary>Asks whether a player with few gems wants more.</summary>
public sealed class LowGemsDialogParams : BaseDialogParams<bool>
{
    public LowGemsDialogParams()
    {
        IsSystemDialog = true;
    }

    public required int IapEtid { get; init; }
}

namespace Studio.Game;

/// <summary>Asks for one of the dialogs of pick-a-prize.</summary>
public sealed class PickPrizeDialogParams : BaseDialogParams<bool>
{
    public PickPrizeDialogParams(string dialog) => AssetName = "UI/PickPrize/" + dialog;

    /// <summary>The prizes that the dialog shows.</summary>
    public IReadOnlyList<Grant> Pot { get; init; } = [];
}

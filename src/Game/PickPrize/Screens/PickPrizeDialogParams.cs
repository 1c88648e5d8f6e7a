namespace Studio.Game;

/// <summary>Parameters of the pick-a-prize dialogs.</summary>
public sealed class PickPrizeDialogParams : BaseDialogParams<bool>
{
    public PickPrizeDialogParams(string dialog) => AssetName = "UI/PickPrize/" + dialog;

    /// <summary>The prizes to show.</summary>
    public IReadOnlyList<Grant> Pot { get; init; } = [];
}

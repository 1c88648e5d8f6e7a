namespace Studio.Game;

/// <summary>Asks for the presentation of the next piggy bank.</summary>
public sealed class PiggyBankPurchasedDialogParams : BaseDialogParams<bool>
{
    public PiggyBankPurchasedDialogParams() => AssetName = "UI/PiggyBank/" + nameof(PiggyBankPurchasedDialog);
}

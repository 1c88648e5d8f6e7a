namespace Studio.Game;

/// <summary>Asks for the explanation of the piggy bank.</summary>
public sealed class PiggyBankTutorialDialogParams : BaseDialogParams
{
    public PiggyBankTutorialDialogParams() => AssetName = "UI/PiggyBank/" + nameof(PiggyBankTutorialDialog);
}

namespace Studio.Game;

/// <summary>Explains the piggy bank in three pictures.</summary>
public sealed class PiggyBankTutorialDialog : BaseDialog<PiggyBankTutorialDialogParams>
{
    public static void Display() => ServiceLocator.UI.ShowDialog(new PiggyBankTutorialDialogParams());
}

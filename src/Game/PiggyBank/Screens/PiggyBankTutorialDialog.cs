namespace Studio.Game;

/// <summary>Explains the piggy bank in three pictures.</summary>
public sealed class PiggyBankTutorialDialog : BaseDialog<DialogParams<PiggyBankTutorialDialog>>
{
    public static void Display() => ServiceLocator.UI.ShowDialog(new DialogParams<PiggyBankTutorialDialog>());
}

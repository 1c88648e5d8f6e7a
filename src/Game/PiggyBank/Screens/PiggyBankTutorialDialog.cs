namespace Studio.Game;

/// <summary>Explains the piggy bank in three pictures.</summary>
public sealed class PiggyBankTutorialDialog : BaseDialog<DialogParams>
{
    public static void Display() => ServiceLocator.UI.ShowDialog(new DialogParams(nameof(PiggyBankTutorialDialog)));
}

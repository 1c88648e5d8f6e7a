namespace Studio.Game;

/// <summary>The rules of the word game, with an example of each colour.</summary>
public sealed class LetrixTutorialDialog : BaseDialog
{
    public static void Display() => ServiceLocator.UI.ShowDialog(new LetrixTutorialDialogParams());
}

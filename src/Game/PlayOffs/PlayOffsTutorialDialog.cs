namespace Studio.Game;

/// <summary>Tells how the play-offs go.</summary>
public sealed class PlayOffsTutorialDialog : BaseDialog
{
    public static void Display() => ServiceLocator.UI.ShowDialog(new DialogParams(nameof(PlayOffsTutorialDialog)));
}

/*
 * Requests the dialog by its class name, so renaming the class changes the request.
 */
namespace Studio.Game;

/// <summary>Explains the play-offs.</summary>
public sealed class PlayOffsTutorialDialog : BaseDialog
{
    public static void Display() => ServiceLocator.UI.ShowDialog(new DialogParams(nameof(PlayOffsTutorialDialog)));
}

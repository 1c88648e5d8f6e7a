namespace Studio.Game;

/// <summary>The rules of the word game, with an example of each colour.</summary>
public sealed class LetrixTutorialDialog : BaseDialog
{
    /// <summary>Ends when the player has closed it.</summary>
    public static Task Display() => new DialogParams(nameof(LetrixTutorialDialog)).Open();
}

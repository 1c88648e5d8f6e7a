namespace Studio.Game;

/// <summary>Explains the rules of the word game, with an example for each colour.</summary>
public sealed class LetrixTutorialDialog : BaseDialog
{
    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task Display() => new DialogParams(nameof(LetrixTutorialDialog)).Open();
}

namespace Studio.Game;

/// <summary>Explains where bricks come from, and what they are good for.</summary>
public sealed class DecorateTutorialDialog : BaseDialog<DecorateTutorialDialogParams>
{
    public static void Display() => new DecorateTutorialDialogParams().Open().WrapErrors();
}

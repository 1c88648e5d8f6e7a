namespace Studio.Game;

/// <summary>Explains how to get bricks and what they are for.</summary>
public sealed class DecorateTutorialDialog : BaseDialog<DecorateTutorialDialogParams>
{
    public static void Display() => new DecorateTutorialDialogParams().Open().WrapErrors();
}

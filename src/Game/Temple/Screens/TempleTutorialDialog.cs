namespace Studio.Game;

/// <summary>Explains how the temple's doors open.</summary>
public sealed class TempleTutorialDialog : BaseDialog<TempleTutorialDialogParams>
{
    public static Task<bool> Display() => new TempleTutorialDialogParams().Open();
}

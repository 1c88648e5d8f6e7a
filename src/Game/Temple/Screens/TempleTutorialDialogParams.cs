namespace Studio.Game;

/// <summary>Asks for the dialog that explains the temple.</summary>
public sealed class TempleTutorialDialogParams : BaseDialogParams<bool>
{
    public TempleTutorialDialogParams()
    {
        Result = true;
    }
}

namespace Studio.Game;

/// <summary>Asks for the dialog that shows how worlds are built.</summary>
public sealed class DecorateTutorialDialogParams : BaseDialogParams<bool>
{
    public DecorateTutorialDialogParams()
    {
        Result = true;
    }
}

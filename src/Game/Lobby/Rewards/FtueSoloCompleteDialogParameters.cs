namespace Studio.Game;

/// <summary>Asks to tell a new player that the first game is over.</summary>
public sealed class FtueSoloCompleteDialogParameters : BaseDialogParams<bool>
{
    public FtueSoloCompleteDialogParameters() => Result = true;
}

namespace Studio.Game;

/// <summary>The end of the first game alone.</summary>
public sealed class FtueSoloCompleteDialog : BaseDialog<FtueSoloCompleteDialogParameters>
{
    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new FtueSoloCompleteDialogParameters().Open();
}

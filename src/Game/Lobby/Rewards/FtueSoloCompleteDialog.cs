namespace Studio.Game;

/// <summary>Shown at the end of the first solo match.</summary>
public sealed class FtueSoloCompleteDialog : BaseDialog<FtueSoloCompleteDialogParameters>
{
    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new FtueSoloCompleteDialogParameters().Open();
}

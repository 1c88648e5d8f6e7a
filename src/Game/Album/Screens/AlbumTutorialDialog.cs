namespace Studio.Game;

/// <summary>Explains packs, pages and stars.</summary>
public sealed class AlbumTutorialDialog : BaseDialog<AlbumTutorialDialogParams>
{
    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new AlbumTutorialDialogParams().Open();
}

namespace Studio.Game;

/// <summary>Explains packs, pages and stars.</summary>
public sealed class AlbumTutorialDialog : BaseDialog<AlbumTutorialDialogParams>
{
    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new AlbumTutorialDialogParams().Open();
}

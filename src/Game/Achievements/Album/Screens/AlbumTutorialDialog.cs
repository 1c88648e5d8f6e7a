namespace Studio.Game;

/// <summary>Explains packs, pages and stars.</summary>
public sealed class AlbumTutorialDialog : BaseDialog<AlbumTutorialDialogParams>
{
    private IDisposable? _suppression;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new AlbumTutorialDialogParams().Open();

    protected override void Show() => _suppression = MainAdBanner.SuppressForNow();

    protected override void AfterClose() => _suppression?.Dispose();
}

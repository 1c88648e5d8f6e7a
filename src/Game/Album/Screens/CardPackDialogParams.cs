namespace Studio.Game;

/// <summary>Asks to show a pack that was opened.</summary>
public sealed class CardPackDialogParams : BaseDialogParams<bool>
{
    public required Grant AlbumPackGrant { get; init; }

    public required AlbumEventManager.AlbumCardPackGrantMetaData Opened { get; init; }

    /// <summary>This is the last pack of several that are opened together.</summary>
    public bool LastPackInRow { get; init; }
}

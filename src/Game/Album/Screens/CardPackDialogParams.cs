namespace Studio.Game;

/// <summary>Parameters of <see cref="CardPackDialog"/>.</summary>
public sealed class CardPackDialogParams : BaseDialogParams<bool>
{
    public required Grant AlbumPackGrant { get; init; }

    public required AlbumEventManager.AlbumCardPackGrantMetaData Opened { get; init; }

    /// <summary>True for the last of several packs that are opened in a row.</summary>
    public bool LastPackInRow { get; init; }
}

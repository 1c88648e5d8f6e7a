namespace Studio.Game;

/// <summary>Keeps the pictures of other players. Pictures of other players are not fetched yet.</summary>
public sealed class ImageCache
{
    private static readonly Logger _log = Logger.For<ImageCache>();

    public ImageCache() => _log.Info("Pictures of other players are not fetched yet");
}

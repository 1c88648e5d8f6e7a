namespace Studio.Game;

/// <summary>Shows the collection's levels and their rewards. It can't be opened yet.</summary>
public static class CollectionLevelDialog
{
    private static readonly Logger _log = Logger.For(typeof(CollectionLevelDialog));

    /// <param name="source">Where the player came from.</param>
    /// <param name="collectionIncrease">What to celebrate; -1 for nothing.</param>
    public static Task<bool> Display(string source, int collectionIncrease)
    {
        _log.Info("The collection's levels can't be seen yet");
        return Task.FromResult(false);
    }
}

namespace Studio.Game;

/// <summary>What comes of it when the player pays in the store for trying things out.</summary>
public enum StoreAnswer
{
    Pays,
    Declines,

    /// <summary>The payment takes its time, as one in cash does.</summary>
    Defers,

    /// <summary>The connection breaks before anything is paid.</summary>
    Breaks,

    /// <summary>The player subscribes to it already.</summary>
    IsOwned,
}

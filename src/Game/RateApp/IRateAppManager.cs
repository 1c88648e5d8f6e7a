namespace Studio.Game;

/// <summary>Asks the player to rate the app.</summary>
public interface IRateAppManager
{
    Task<bool> Init();

    /// <summary>
    /// Asks how the player likes the game, unless they gave a good rating before. Only players who give five stars are sent to the store.
    /// </summary>
    Task<RateAppResult> PromptForRating();

    /// <summary>Opens the place where players can rate the app.</summary>
    void NativePromptForRating();
}

namespace Studio.Game;

/// <summary>Asks the player to rate the app.</summary>
public interface IRateAppManager
{
    Task<bool> Init();

    /// <summary>Asks how the player likes the game, unless that was answered well before. Only who gives five stars is led to the store.</summary>
    Task<RateAppResult> PromptForRating();

    /// <summary>Leads to where players rate the app.</summary>
    void NativePromptForRating();
}

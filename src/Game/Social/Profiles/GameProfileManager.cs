namespace Studio.Game;

/// <summary>Keeps the player's public profile up to date. Without the social service there is none.</summary>
public sealed class GameProfileManager
{
    /// <summary>Sends what others see of the player; unless forced, not more often than every five minutes.</summary>
    public Task<bool> UpdateProfileMeta(bool force) => Task.FromResult(false);
}

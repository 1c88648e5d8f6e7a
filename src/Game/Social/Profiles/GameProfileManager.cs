namespace Studio.Game;

/// <summary>Keeps the player's public profile up to date. Without the social service there is none.</summary>
public sealed class GameProfileManager
{
    /// <summary>Sends what others see of the player; unless forced, not more often than every five minutes.</summary>
    public Task<bool> UpdateProfileMeta(bool force) => Task.FromResult(false);

    /// <summary>What others may know of the player, as text, and the player's level.</summary>
    public (string Meta, int Level) GetMetaAndLevel() => ("", 0);
}

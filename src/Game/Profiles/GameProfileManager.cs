namespace Studio.Game;

/// <summary>Keeps the player's public profile up to date.</summary>
public sealed class GameProfileManager
{
    private const double SyncFrequencySeconds = 300;
    private double _lastSync = double.NegativeInfinity;

    /// <summary>Sends the player's public data. Unless forced, it is sent at most every five minutes.</summary>
    public async Task<bool> UpdateProfileMeta(bool force)
    {
        double now = GameApp.Current.Clock.RealTime;
        if (!force && now - _lastSync <= SyncFrequencySeconds)
        {
            return true;
        }

        if (GameState.Player is not { } player || ServiceLocator.Social.Profiles is not { Me: { } me } profiles)
        {
            return false;
        }

        _lastSync = now;
        var (meta, level) = GetMetaAndLevel();
        me.ParseIfNecessary(meta);
        return await profiles.UpdatePlayerMeta(meta, level, player.GetValueModifiedByEngagement(1, KnownETs.FeatureHighScoreEvent, "eng_bucket"));
    }

    /// <summary>Returns the player's public data as JSON, and the player's level.</summary>
    public (string Meta, int Level) GetMetaAndLevel() =>
        (Json.Write(GameState.Player.GenerateMetadata(GameTime.Now)), GameState.Player.PlayerLevel);
}

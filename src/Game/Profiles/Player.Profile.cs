using Google.Protobuf;

namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Returns the player's public data, apart from the name.</summary>
    public Dictionary<string, object> GenerateMetadata(DateTime currTime)
    {
        var metadata = new Dictionary<string, object>
        {
            ["ProgressionScore"] = GetValueModifiedByEngagement(1, KnownETs.FeatureHighScoreEvent, "eng_bucket"),
            ["Coins"] = GetGems(currTime),
            ["XpLevel"] = PlayerLevel,
        };
        if (PlayerStats?.Clone() is { } stats)
        {
            // These have one entry for each opponent. Nobody else needs them, and they would eventually exceed the services' size limit.
            stats.OpponentWins.Clear();
            stats.OpponentLosses.Clear();
            stats.IsVip = IsSubscriptionActive || GratisAccount;
            metadata["MatchStats"] = JsonFormatter.Default.Format(stats);
        }

        return metadata;
    }
}

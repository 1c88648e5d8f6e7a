using Google.Protobuf;

namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>What the player's public profile tells beside the name.</summary>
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
            // One entry for each opponent ever met: nobody else needs them, and they would grow beyond what the services take.
            stats.OpponentWins.Clear();
            stats.OpponentLosses.Clear();
            stats.IsVip = IsSubscriptionActive || GratisAccount;
            metadata["MatchStats"] = JsonFormatter.Default.Format(stats);
        }

        return metadata;
    }
}

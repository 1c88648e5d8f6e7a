/*
 * Reports a match's turns and its end to analytics and to the attribution service. Turns are
 * reported once they are booked in the player record, and the end once CountEnd has stored the
 * result. Analytics events go through Count, which reads the open match, so Init must have run
 * before.
 */
namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    public void LogTurnFinished(int turnScore) =>
        Count(StatsAction.turn_finished, (StatsProp.points, turnScore), (StatsProp.did_zomper, turnScore == 0));

    public void LogGameFinishedStat()
    {
        var kind = MatchKind.Of(GameMatch);
        // A turn with score 0 is a bust. The key true holds the player's busts and false the
        // opponent's; a side without busts yields an empty group, so its count is 0.
        var zompers = GameState.Turns.Where(t => t.Score == 0).ToLookup(t => t.PlayerId == Player.Id);
        string difficulty = !kind.HasBotDifficulty ? "none" : GameState.GetBotShouldWin(out _) ? "hard" : "easy";
        Count(
            StatsAction.game_finished,
            (StatsProp.zomperd, zompers[true].Count()),
            (StatsProp.opponent_zomperd, zompers[false].Count()),
            (StatsProp.bot_dfficulty, difficulty));
        if (kind.FinishedAction is { } action)
        {
            Count(
                action,
                (StatsProp.turns_played, GameState.GetNumTurnsForPlayer(Player.Id)),
                (StatsProp.opponent_turns_played, GameState.GetNumTurnsForPlayer(GameMatch.OpponentId)));
        }
    }

    /// <summary>Reports the player's first matches to the attribution service, and every match that the player didn't give up.</summary>
    private void LogAttribution()
    {
        var adjust = ServiceLocator.Adjust;
        // Other counts, such as 2, give no milestone.
        string? milestone = Player.PlayerStats?.GamesPlayed switch
        {
            null or 0 => AdjustManager.greatplay_early_ltv,
            1 => AdjustManager.greatplay_early_ltv_02,
            3 => AdjustManager.greatplay_early_ltv_03,
            _ => null,
        };
        if (milestone is not null)
        {
            adjust.LogEventOnce(milestone);
        }

        // Local matches and matches given up are left out here, but can still reach a milestone
        // above.
        if (GameMatch.IsClassicMatch && !GameMatch.HasGivenUp)
        {
            adjust.LogMatchComplete();
            ServiceLocator.Ads.TrackLevelComplete();
        }
    }

    /// <summary>Counts an analytics event, together with the properties of the match.</summary>
    private void Count(StatsAction action, params ReadOnlySpan<(StatsProp Key, object? Value)> properties)
    {
        var map = ServiceLocator.Analytics.GetMatchProperties(GameMatch);
        foreach (var (key, value) in properties)
        {
            // Assigning by key lets an event's own value replace a match property instead of
            // failing on a duplicate.
            map[key] = value;
        }

        ServiceLocator.Analytics.Count(action, map);
    }
}

/*
 * Turns a season's result into attribution events. Tell looks up the new tier in the
 * configuration, infers the previous one from the tier order and a stored flag, and logs events
 * from both.
 */
namespace Studio.Game;

/// <summary>Reports the players' progress in the leagues to the attribution service.</summary>
public static class LeagueAttribution
{
    private const string Champion = "Champion";
    private const string ChampionFlag = "previous_league_champion";
    private const int TopPlaces = 5;

    public static void Tell(LeagueReward result)
    {
        var adjust = ServiceLocator.Adjust;
        // Stops for the lowest tier (index 0) and for an unknown one (-1), so tiers[step - 1]
        // below exists.
        if (ServiceLocator.Leagues.Service.Configuration?.Tiers is not { } tiers
            || tiers.FindIndex(tier => tier.Id == result.NewLeague) is not (> 0 and var step))
        {
            return;
        }

        // A player who stays in the top tier was also there in the last season.
        bool wasChampion = result.NewLeague == Champion && GameState.Player.GetFlag(ChampionFlag, 0) > 0;
        string previous = wasChampion ? Champion : tiers[step - 1].Id;
        // Written only after wasChampion was read, so the new value counts from the next result.
        // With 8 tiers, index 6 clears the flag.
        if (result.NewLeague == Champion || step == tiers.Count - 2)
        {
            SetFlagCommand.Create(ChampionFlag, result.NewLeague == Champion ? 1 : 0).Enqueue().WrapErrors();
        }

        if (AdjustManager.LeagueEvents.TryGetValue(result.NewLeague, out var reached))
        {
            adjust.LogEventOnce(reached.Reached);
        }

        // Positions count from 0, so 0 to 4 pass.
        if (result.Position < TopPlaces && AdjustManager.LeagueEvents.TryGetValue(previous, out var left))
        {
            adjust.LogEvent(left.TopFive);
        }

        if (wasChampion && result.Position == 0)
        {
            adjust.LogEvent(AdjustManager.top_1_champion);
        }
    }
}

namespace Studio.Game;

/// <summary>Briefly describes what the next wins of a season lead to.</summary>
public static class ZomperSeasonsOutlook
{
    public static string Get(ZomperSeasonsDivision config, int wins, int played)
    {
        var (goal, needed) = Find(config, wins, played);
        string way = played == 0 ? "way_" : "";
        return goal switch
        {
            ZomperSeasonsOutcome.Promoted => Say(way + "up", config.Division - 1),
            ZomperSeasonsOutcome.Champion => Say(way + "champion", config.Division),
            ZomperSeasonsOutcome.Remain => Say("stay", config.Division),
            _ => Loc.alize("zomper_seasons_safe", "division", StringUtils.FormatNumber(config.Division)),
        };

        string Say(string goal, int division) => Loc.alize(
            $"zomper_seasons_{goal}{(needed == 1 ? "_one" : "")}", "wins", StringUtils.FormatNumber(needed), "division", StringUtils.FormatNumber(division));
    }

    /// <summary>Returns the next result that the player can still reach in this season, and how many more wins it takes.</summary>
    /// <returns>None if further wins don't change the result.</returns>
    public static (ZomperSeasonsOutcome Goal, int Wins) Find(ZomperSeasonsDivision config, int wins, int played)
    {
        int reachable = wins + ZomperSeasonsManager.SeasonLength - played;
        bool canRise = config is { Division: > 1, PromotionWins: > 0 };
        return canRise && wins < config.PromotionWins && reachable >= config.PromotionWins ? (ZomperSeasonsOutcome.Promoted, config.PromotionWins - wins)
            : config.ChampionWins > 0 && reachable >= config.ChampionWins ? (ZomperSeasonsOutcome.Champion, config.ChampionWins - wins)
            : wins < config.RelegationWins ? (ZomperSeasonsOutcome.Remain, config.RelegationWins - wins)
            : (ZomperSeasonsOutcome.None, 0);
    }
}

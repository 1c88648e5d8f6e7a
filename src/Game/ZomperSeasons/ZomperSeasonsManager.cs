namespace Studio.Game;

/// <summary>
/// The seasons. After ten matches, the number of wins decides whether the player is promoted, relegated or stays in their division. There are ten
/// divisions; division 1 is the highest.
/// </summary>
public sealed partial class ZomperSeasonsManager
{
    /// <summary>Number of matches in a season.</summary>
    public const int SeasonLength = 10;

    /// <summary>The lowest division, in which every player starts.</summary>
    public const int LastDivision = 10;

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureZomperSeasons);

    /// <summary>Returns the player's state in the seasons, and creates it if necessary.</summary>
    public ZomperSeasonsState GetState(Player? player = null) => (player ?? GameState.Player).ZomperSeasonsState ??= new();

    /// <summary>Returns the player's division. Players who haven't played yet are in the lowest one.</summary>
    public static int GetDivision(ZomperSeasonsState state) => state.CurrentDivision > 0 ? state.CurrentDivision : LastDivision;

    public ZomperSeasonsTuningComponent? GetTuning() => ET.Get(KnownETs.ZomperSeasonsTuning)?.Components.ZomperSeasonsTuning;

    /// <summary>Returns the requirements of a division, or null if the content has none. A season in such a division never ends.</summary>
    public ZomperSeasonsDivision? GetDivisionConfig(int division) => GetTuning()?.Divisions.FirstOrDefault(entry => entry.Division == division);

    public static int GetWins(ZomperSeasonsState state) => state.CurrentSeasonResults.Count(won => won);

    public static int GetLosses(ZomperSeasonsState state) => state.CurrentSeasonResults.Count(won => !won);

    public static int GetMatchesPlayed(ZomperSeasonsState state) => state.CurrentSeasonResults.Count;

    public static bool HasPendingOutcome(ZomperSeasonsState state) => state.PendingSeasonOutcome != ZomperSeasonsOutcome.None;

    /// <summary>Records that the player has seen how the last season ended.</summary>
    public void ConsumePendingOutcome(Player player) => GetState(player).PendingSeasonOutcome = ZomperSeasonsOutcome.None;

    /// <summary>Counts a match, and ends the season if it is decided. Must only be called by commands.</summary>
    public void RecordMatchResult(Player player, bool won)
    {
        var state = GetState(player);
        state.CurrentDivision = GetDivision(state);
        state.PendingSeasonOutcome = ZomperSeasonsOutcome.None;
        int division = state.CurrentDivision;
        int winsBefore = GetWins(state);
        state.CurrentSeasonResults.Add(won);
        _last = new(division, winsBefore, GetWins(state), GetLosses(state));
        var outcome = EvaluateSeasonEnd(state, GetDivisionConfig(division));
        if (outcome != ZomperSeasonsOutcome.None)
        {
            ApplyOutcome(state, outcome);
            ServiceLocator.Grants.ProcessGrants([.. GetPrize(outcome)], player, GameTime.Now, new GrantContext(GrantContextType.MatchWin));
        }
    }

    /// <summary>Returns the prize for the result of a season. It is granted immediately, but only shown together with the result.</summary>
    public IReadOnlyList<Grant> GetPrize(ZomperSeasonsOutcome outcome) =>
        outcome is ZomperSeasonsOutcome.Champion or ZomperSeasonsOutcome.Promoted ? ET.Get(KnownETs.ZomperSeasonsTuning)?.Components.GrantList?.Grants ?? [] : [];

    /// <summary>Returns the result of the season, or None if it isn't over. A season ends early if further matches can't change its result.</summary>
    public static ZomperSeasonsOutcome EvaluateSeasonEnd(ZomperSeasonsState state, ZomperSeasonsDivision? config)
    {
        if (config is null)
        {
            return ZomperSeasonsOutcome.None;
        }

        int wins = GetWins(state);
        int played = GetMatchesPlayed(state);
        int reachable = wins + SeasonLength - played;
        bool isOver = played >= SeasonLength;
        if (config.ChampionWins > 0 && wins >= config.ChampionWins)
        {
            return ZomperSeasonsOutcome.Champion;
        }

        if (config.RelegationWins > 0 && reachable < config.RelegationWins)
        {
            return ZomperSeasonsOutcome.Relegated;
        }

        if (state.CurrentDivision > 1 && config.PromotionWins > 0 && wins >= config.PromotionWins)
        {
            // The season continues if the player can still become champion.
            return isOver || config.ChampionWins <= 0 || reachable < config.ChampionWins ? ZomperSeasonsOutcome.Promoted : ZomperSeasonsOutcome.None;
        }

        return isOver ? ZomperSeasonsOutcome.Remain : ZomperSeasonsOutcome.None;
    }

    /// <summary>Moves the player to their new division, and starts the next season.</summary>
    public static void ApplyOutcome(ZomperSeasonsState state, ZomperSeasonsOutcome outcome)
    {
        state.PreviousDivision = state.CurrentDivision;
        state.PendingSeasonOutcome = outcome;
        switch (outcome)
        {
            case ZomperSeasonsOutcome.Relegated:
                state.TimesRelegated++;
                state.CurrentDivision++;
                break;
            case ZomperSeasonsOutcome.Promoted:
                state.TimesPromoted++;
                state.CurrentDivision--;
                break;
            case ZomperSeasonsOutcome.Champion:
                state.TimesChampion++;
                state.TimesPromoted++;
                state.CurrentDivision = Math.Max(1, state.CurrentDivision - 1);
                break;
        }

        state.CurrentSeasonResults.Clear();
    }

    /// <summary>Moves the player to a division, at the start of a season. For developers.</summary>
    public void AdminSetDivision(int division)
    {
        var state = GetState();
        state.CurrentDivision = division;
        state.CurrentSeasonResults.Clear();
        state.PendingSeasonOutcome = ZomperSeasonsOutcome.None;
    }
}

namespace Studio.Game;

/// <summary>
/// The seasons: every ten matches the wins decide whether the player rises to the next of ten divisions, falls, or stays. Division 1 is the
/// top one.
/// </summary>
public sealed partial class ZomperSeasonsManager
{
    /// <summary>How many matches a season has.</summary>
    public const int SeasonLength = 10;

    /// <summary>The division in which everybody begins.</summary>
    public const int LastDivision = 10;

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureZomperSeasons);

    /// <summary>The player's place in the seasons; a new one is stored when there is none.</summary>
    public ZomperSeasonsState GetState(Player? player = null) => (player ?? GameState.Player).ZomperSeasonsState ??= new();

    /// <summary>The division that the player is seen in. Who has not played yet stands in the last one.</summary>
    public static int GetDivision(ZomperSeasonsState state) => state.CurrentDivision > 0 ? state.CurrentDivision : LastDivision;

    public ZomperSeasonsTuningComponent? GetTuning() => ET.Get(KnownETs.ZomperSeasonsTuning)?.Components.ZomperSeasonsTuning;

    /// <summary>What a division takes. A season in a division without an entry never ends.</summary>
    public ZomperSeasonsDivision? GetDivisionConfig(int division) => GetTuning()?.Divisions.FirstOrDefault(entry => entry.Division == division);

    public static int GetWins(ZomperSeasonsState state) => state.CurrentSeasonResults.Count(won => won);

    public static int GetLosses(ZomperSeasonsState state) => state.CurrentSeasonResults.Count(won => !won);

    public static int GetMatchesPlayed(ZomperSeasonsState state) => state.CurrentSeasonResults.Count;

    public static bool HasPendingOutcome(ZomperSeasonsState state) => state.PendingSeasonOutcome != ZomperSeasonsOutcome.None;

    /// <summary>The player has seen how the last season ended.</summary>
    public void ConsumePendingOutcome(Player player) => GetState(player).PendingSeasonOutcome = ZomperSeasonsOutcome.None;

    /// <summary>Counts a match, and ends the season when it is decided. Only a command may do so.</summary>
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

    /// <summary>What a season brings that ends so. The player has it at once, and sees it with the news of the end.</summary>
    public IReadOnlyList<Grant> GetPrize(ZomperSeasonsOutcome outcome) =>
        outcome is ZomperSeasonsOutcome.Champion or ZomperSeasonsOutcome.Promoted ? ET.Get(KnownETs.ZomperSeasonsTuning)?.Components.GrantList?.Grants ?? [] : [];

    /// <summary>How the season ends with the matches played so far; none while it goes on. It ends early when nothing else can come of it.</summary>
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
            // Whoever can still become champion plays on.
            return isOver || config.ChampionWins <= 0 || reachable < config.ChampionWins ? ZomperSeasonsOutcome.Promoted : ZomperSeasonsOutcome.None;
        }

        return isOver ? ZomperSeasonsOutcome.Remain : ZomperSeasonsOutcome.None;
    }

    /// <summary>Moves the player to the division where the next season is played, and begins that.</summary>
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

    /// <summary>Puts the player into a division, at the beginning of a season. For developers.</summary>
    public void AdminSetDivision(int division)
    {
        var state = GetState();
        state.CurrentDivision = division;
        state.CurrentSeasonResults.Clear();
        state.PendingSeasonOutcome = ZomperSeasonsOutcome.None;
    }
}

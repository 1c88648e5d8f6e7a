using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>
/// The race. The player wins a prize by winning a number of matches before the fastest of four rivals does. Each won race leads to one with a higher
/// prize; after the last one, the sequence starts again.
/// </summary>
public sealed class RaceModeManager
{
    /// <summary>Set once the end of a match has shown that the player won the race.</summary>
    internal const string MatchEndFlag = "RaceModeMatchEndLast";

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureRaceMode);

    /// <summary>True if a race is available to the player.</summary>
    public static bool IsActive => IsUnlocked && GetState().ConfigIndex >= 0;

    public static bool IsRoundActive => IsUnlocked && GetState().GetRoundState() == RaceModeState.RoundState.Active;

    /// <summary>True if the player has won the round, but hasn't claimed the prize yet.</summary>
    public static bool HasPrize => IsUnlocked && GetState().GetRoundState() == RaceModeState.RoundState.OverWon;

    private static RepeatedField<RaceModeConfig> Configs => ET.Get(KnownETs.FeatureRaceMode)?.Components?.RaceMode?.Configs ?? [];

    /// <summary>Returns the index of the first race configuration that the player qualifies for at a given time, or -1.</summary>
    public static int GetConfigIndex(Player player, DateTime now) => Configs.ToList().FindIndex(config =>
        ServiceLocator.Requirements.CheckRequirements(config.Requirements, player, now) && (config.Schedule is null || GetStartEndTime(config, now, out _, out _)));

    /// <summary>
    /// Finds the time window of a race at a given time. Returns true if the race is open then, including the last second of the window.
    /// </summary>
    public static bool GetStartEndTime(RaceModeConfig config, DateTime now, out DateTime startTime, out DateTime endTime) =>
        RecurringWindow.Find(config.Schedule.StartTime, config.Schedule.Duration, config.Schedule.RecurDuration, now, out startTime, out endTime);

    /// <summary>Returns a race configuration, or the first one if the index is invalid.</summary>
    public static RaceModeConfig? GetConfig(int index) => Configs.ElementAtOrDefault(index) ?? Configs.FirstOrDefault();

    public static RaceModeConfig? GetConfig() => GetConfig(GetState().ConfigIndex);

    /// <summary>Returns the player's current race without storing it.</summary>
    public static RaceModeState GetState() => Find(GameState.Player, GameTime.Now);

    /// <summary>Returns the player's current race and stores it. For use in commands.</summary>
    public static RaceModeState GetState(Player player, DateTime now) => player.RaceModeState = Find(player, now);

    /// <summary>Adds to the player's score. Keeps the previous score, from which the change is animated.</summary>
    public static void IncScore(Player player, int amount, DateTime now)
    {
        var state = GetState(player, now);
        (state.PrevScore, state.Score) = (state.Score, state.Score + amount);
    }

    /// <summary>Starts a round, unless one is running or its prize is pending. Returns false if no race is available any more.</summary>
    public async Task<bool> StartNewRace()
    {
        await LogRaceFinish();
        await RaceModeStartRoundCommand.Create().Enqueue();
        return IsRoundActive;
    }

    /// <summary>Counts a won match as a point while the round is running.</summary>
    public async Task CountMatch(Match match, MatchEndSummary summary)
    {
        if (!IsUnlocked)
        {
            return;
        }

        if (match.IsClassicMatch && GetState().IsOpen(GameTime.Now))
        {
            await RaceModeScoreCommand.Create(summary.outcome == MatchEndSummary.Outcome.Won ? 1 : 0).Enqueue();
            if (ShowMatchEndProgress(match))
            {
                var race = GetState();
                summary.Brought.Race = new() { ScoreBefore = race.PrevScore, Score = race.Score, Goal = race.GetGoalScore() };
            }
        }

        await LogRaceFinish();
    }

    /// <summary>Reports the end of a round to analytics, once.</summary>
    public static async Task LogRaceFinish()
    {
        var race = GetState();
        if (!race.LoggedFinish && race.GetRoundState() is RaceModeState.RoundState.OverWon or RaceModeState.RoundState.OverLost or RaceModeState.RoundState.TimesUp)
        {
            await RaceModeLoggedFinishCommand.Create().Enqueue();
            Stats.Count(
                StatsAction.race_mode_finished,
                (StatsProp.actual_level, race.TierIndex + 1), (StatsProp.outcome, race.GetRoundState().ToString()), (StatsProp.position, race.GetCurrentRank(GameState.Player.Id) + 1), (StatsProp.score, race.Score));
        }
    }

    /// <summary>Returns true if the end of this match should show the race: always during a round, and once after winning it.</summary>
    public bool ShowMatchEndProgress(Match match)
    {
        if (!IsUnlocked || !match.IsClassicMatch)
        {
            return false;
        }

        var round = GetState().GetRoundState();
        if (round == RaceModeState.RoundState.OverWon && GameState.Player.GetFlag(MatchEndFlag, 0) <= 0)
        {
            SetFlagCommand.Create(MatchEndFlag, 1).Enqueue().WrapErrors();
            return true;
        }

        return round == RaceModeState.RoundState.Active;
    }

    /// <summary>
    /// Guides the player through the race, starting at its current stage: introduction, start of a round, the round itself, its prize, and the next
    /// round.
    /// </summary>
    public async Task OpenDialog()
    {
        bool goesOn = true;
        while (goesOn)
        {
            bool isRacing = GetState().IsOpen(GameTime.Now);
            if (!isRacing && !RaceModeTutorialDialog.HasSeen)
            {
                await RaceModeTutorialDialog.Display();
            }

            goesOn = (isRacing || await RaceModeStartDialog.Display()) && await RaceModeDialog.Display(starting: !isRacing);
        }
    }

    /// <summary>A running round, or one with a pending prize, keeps its configuration even if another one has become active.</summary>
    private static RaceModeState Find(Player player, DateTime now)
    {
        int config = GetConfigIndex(player, now);
        return player.RaceModeState is { } state
            && (state.ConfigIndex == config || state.IsOpen(now))
                ? state
                : new RaceModeState { ConfigIndex = config };
    }
}

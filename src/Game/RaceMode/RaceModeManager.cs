using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>
/// The race: whoever has won enough matches before the fastest of four rivals gets a prize, and races for a higher one next. After the last
/// one it begins anew.
/// </summary>
public sealed class RaceModeManager
{
    /// <summary>The end of a match has shown the race that it has won.</summary>
    internal const string MatchEndFlag = "RaceModeMatchEndLast";

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureRaceMode);

    /// <summary>The player can take part in a race.</summary>
    public static bool IsActive => IsUnlocked && GetState().ConfigIndex >= 0;

    public static bool IsRoundActive => IsUnlocked && GetState().GetRoundState() == RaceModeState.RoundState.Active;

    /// <summary>The player has won, and the prize waits.</summary>
    public static bool HasPrize => IsUnlocked && GetState().GetRoundState() == RaceModeState.RoundState.OverWon;

    private static RepeatedField<RaceModeConfig> Configs => ET.Get(KnownETs.FeatureRaceMode)?.Components?.RaceMode?.Configs ?? [];

    /// <summary>The first kind of race that is for the player at a time; -1 for none.</summary>
    public static int GetConfigIndex(Player player, DateTime now) => Configs.ToList().FindIndex(config =>
        ServiceLocator.Requirements.CheckRequirements(config.Requirements, player, now) && (config.Schedule is null || GetStartEndTime(config, now, out _, out _)));

    /// <summary>The window of a race at a time, and whether it is open then, its last second included.</summary>
    public static bool GetStartEndTime(RaceModeConfig config, DateTime now, out DateTime startTime, out DateTime endTime) =>
        RecurringWindow.Find(config.Schedule.StartTime, config.Schedule.Duration, config.Schedule.RecurDuration, now, out startTime, out endTime);

    /// <summary>A kind of race. Where there is none with that number the first one stands in.</summary>
    public static RaceModeConfig? GetConfig(int index) => Configs.ElementAtOrDefault(index) ?? Configs.FirstOrDefault();

    public static RaceModeConfig? GetConfig() => GetConfig(GetState().ConfigIndex);

    /// <summary>The player's race. What is only looked at is not stored.</summary>
    public static RaceModeState GetState() => Find(GameState.Player, GameTime.Now);

    /// <summary>The same inside a command, which stores it.</summary>
    public static RaceModeState GetState(Player player, DateTime now) => player.RaceModeState = Find(player, now);

    /// <summary>Adds to what the player has in the race; the change is shown once.</summary>
    public static void IncScore(Player player, int amount, DateTime now)
    {
        var state = GetState(player, now);
        (state.PrevScore, state.Score) = (state.Score, state.Score + amount);
    }

    /// <summary>Begins a round, unless one runs or its prize waits. False when there is no race any more.</summary>
    public async Task<bool> StartNewRace()
    {
        await LogRaceFinish();
        await RaceModeStartRoundCommand.Create().Enqueue();
        return IsRoundActive;
    }

    /// <summary>A won match is a point, as long as the round runs.</summary>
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

    /// <summary>Tells the statistics of a round that is over, once.</summary>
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

    /// <summary>The end of a match that has just been counted shows the race while it runs, and once when it is won.</summary>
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
    /// Leads through the race from wherever it stands: what it is about for whoever sees it first, the way into a round, the round, its prize,
    /// and the next one.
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

    /// <summary>A round that runs, or whose prize waits, stays what it is when another kind of race has begun.</summary>
    private static RaceModeState Find(Player player, DateTime now)
    {
        int config = GetConfigIndex(player, now);
        return player.RaceModeState is { } state
            && (state.ConfigIndex == config || state.IsOpen(now))
                ? state
                : new RaceModeState { ConfigIndex = config };
    }
}

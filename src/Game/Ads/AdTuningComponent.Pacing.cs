/*
 * Answers whether a prompt may appear now, with a reason for either answer. The static entry point
 * finds the tuning that applies to the player, the next overload adds the current player, time and
 * elapsed seconds, and the last one applies the rules. Blocking rules run first and return early;
 * only forced prompts get as far as Decide, which weighs time, turns and levels since the last
 * showing. Asking can change the player's state, since it may create the record or begin a new
 * session, but it doesn't record a showing.
 */
using System.Globalization;
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Decides whether an unsolicited advert or prompt may be shown now.
public sealed partial class AdTuningComponent
{
    private const int LongestPause = 24 * 60 * 60;

    /// <summary>Returns whether the advert or prompt of a template may be shown now, and the reason.</summary>
    public static AdPromptResult ShouldShow(int etid) =>
        GameState.Player.GetEntityTemplateById(etid) is null ? new("Entity Template was null", ShouldShow: false)
        : Get(etid) is { } tuning ? tuning.ShouldShow("", etid)
        : new("No AdTuning Component, assume permissive");

    /// <summary>Checks the current player at the current time.</summary>
    /// <param name="placementId">The ad placement. It doesn't affect the result.</param>
    /// <param name="etid">The template under which the player record counts how often the prompt was shown.</param>
    public AdPromptResult ShouldShow(string placementId, int etid)
    {
        // Variant 1 measures the start wait from the beginning of the session, the others by the
        // app clock's RealTime.
        bool countsSession = GameState.Player.GetExperimentVariant(ExperimentNames.AdStartupTime, 0) == 1;
        float elapsed = countsSession ? SessionManager.RealtimeSinceSession : (float)GameApp.Current.Clock.RealTime;
        return ShouldShow(GameState.Player, etid, placementId, elapsed, GameTime.Now);
    }

    /// <summary>Applies the pacing rules. Creates the player's state for this prompt if there is none yet.</summary>
    public AdPromptResult ShouldShow(Player player, int etid, string placementId, float secondsSinceStart, DateTime now)
    {
        if (!IsInternal && !GameConstants.AreAdsEnabled)
        {
            return No("Ads aren't enabled by game constants");
        }

        if (!IsInternal && player.AreAdsDisabled)
        {
            return No("Player had ads disabled");
        }

        if (!Passes(Feature?.Requirements?.Unlock))
        {
            return No("Player has not unlocked ads yet");
        }

        // The record must exist and an expired session must be reset before the cap is read, or
        // the old session's count would still block the prompt.
        var state = player.KeepForcedPresentation(etid);
        BeginSession(state, now);
        // A maximum of zero or less turns the cap off.
        if (MaxIttsPerSession > 0 && state.SessionIttCount >= MaxIttsPerSession)
        {
            return No("Player has reached max ITT count for this session");
        }

        if (SharedCooldowns.FirstOrDefault(shared => IsCoolingDown(shared, player, now)) is { } shared)
        {
            return No($"Another one of the kind {shared.Name} was shown too recently");
        }

        var (startWait, pause, turns) = ChooseWaits(state, AltSeconds.FirstOrDefault(seconds => Passes(seconds.Requirements)), now);
        if (secondsSinceStart < startWait)
        {
            return No("Player has not played enough yet to encounter it");
        }

        // Prompts that aren't forced pass here, so the pause, turns and levels never hold them
        // back.
        if (!IsForced)
        {
            return new("Ad was not forced");
        }

        // Doubles the pause with each further refusal, up to a day. With a pause of 3600 and a
        // minimum streak of 3, a streak of 3 gives 7200 and 4 gives 14400, while 7 would give
        // 115200 and is cut to 86400.
        if (IncSecondsBetweenForce && state.RejectStreak >= MinRejectStreakForInc)
        {
            // The backoff for repeated refusals must never shorten a pause that is already several days long.
            pause = Math.Max(pause, (int)Math.Min(LongestPause, Math.Pow(2, state.RejectStreak - MinRejectStreakForInc + 1) * pause));
        }

        // Comes after the backoff, so a matching option's pause replaces the lengthened one as
        // well.
        pause = TuningOptions.FirstOrDefault(option => Passes(option.Requirements))?.SecondsBetweenForce ?? pause;
        return Decide(state, pause, turns, needsBoth: TurnsAndTimeRequirement is { } both && Passes([both]), now);

        bool Passes(IList<Requirement>? requirements) => ServiceLocator.Requirements.CheckRequirements(requirements, player, now);
    }

    /// <summary>Returns true if a prompt of the same group, such as offers for money, was shown too recently.</summary>
    private static bool IsCoolingDown(AdTuningSharedCooldown shared, Player player, DateTime now) => player.ForcedPresentations.Any(shown =>
        shown.Value.LastForcedInterstitial is { } last
        && (now - last.ToDateTime()).TotalSeconds < shared.Seconds
        && player.GetEntityTemplateById(shown.Key)?.Components?.AdTuning?.SharedCooldowns.Any(other => other.Name == shared.Name) == true);

    private static AdPromptResult No(string reason) => new(reason, ShouldShow: false);

    /// <summary>
    /// Starts a new session once the last turn is long enough ago: with a limit of 1800, a gap of
    /// 1799 seconds keeps the counts and 1800 clears them. A limit of zero or less never resets.
    /// </summary>
    private void BeginSession(ForcedPresentationState state, DateTime now)
    {
        if (ResetSessionLastTurnSeconds > 0
            && (state.SessionLastTurnAt is null || (now - state.SessionLastTurnAt.ToDateTime()).TotalSeconds >= ResetSessionLastTurnSeconds))
        {
            // Timestamp.FromDateTime throws unless the time is of kind UTC, so callers must pass
            // now as UTC.
            state.SessionLastTurnAt = state.SessionTimer = Timestamp.FromDateTime(now);
            state.SessionSeconds = state.SessionIttCount = 0;
        }
    }

    /// <summary>
    /// Picks the start wait, the pause and the turns to count, from the matching alternative or
    /// else from the component's own values.
    /// </summary>
    private (int StartWait, int Pause, int Turns) ChooseWaits(ForcedPresentationState state, AdTuningSecondsRequirements? own, DateTime now)
    {
        if (own is null)
        {
            return (MinSecondsSinceAppStart, SecondsBetweenForce, state.TurnsSinceLastForcedInterstitial);
        }

        // Without a recorded turn the comparison with null is false, so it doesn't count as a new
        // day.
        bool isNewDay = own.ResetTurns && state.TurnsLastIncremented?.ToDateTime() < GameTime.LastLocalHour(now, ResetTurnsAtLocalHour);
        bool hasPlayedMuch = own.AfterTurnsNumber > 0 && own.AfterTurnsSecondsBetweenForce > 0 && !isNewDay && state.TurnsCounter >= own.AfterTurnsNumber;
        // Reporting 0 turns keeps the turn rule in Decide from being met, which leaves time and
        // levels.
        return (
            own.MinSecondsSinceAppStart,
            hasPlayedMuch ? own.AfterTurnsSecondsBetweenForce : own.SecondsBetweenForce,
            own.IgnoreTurns || isNewDay ? 0 : state.TurnsSinceLastForcedInterstitial);
    }

    private AdPromptResult Decide(ForcedPresentationState state, int pause, int turns, bool needsBoth, DateTime now)
    {
        // A prompt that was never forced counts as infinitely long ago, so it passes any pause.
        double seconds = state.LastForcedInterstitial is { } last ? (now - last.ToDateTime()).TotalSeconds : double.MaxValue;
        int levels = state.LevelsSinceLastForcedInterstitial;
        bool hasPaused = seconds >= pause;
        // A minimum below 1 switches the turn rule off; if both are needed, time can't suffice
        // then either.
        bool hasPlayed = MinTurnsBetweenForce >= 1 && turns >= MinTurnsBetweenForce;
        string time = seconds.ToString(CultureInfo.InvariantCulture);
        // With a pause of 300 and a minimum of 3 turns, 400 seconds and 1 turn are enough, unless
        // both are needed.
        if (hasPaused && (hasPlayed || !needsBoth))
        {
            return new(state.LastForcedInterstitial is null
                ? "Showing ad since we never have for this user before"
                : $"Showing ad - has been {time} seconds since we last forced an ad");
        }

        // Enough levels allow the prompt even when turns and time are both required and one is
        // lacking. Turns alone suffice only without that requirement.
        return MinLevelsBetweenForce >= 1 && levels >= MinLevelsBetweenForce ? new($"Showing ad - has been {levels} levels since we last forced")
            : hasPlayed && !hasPaused && !needsBoth ? new($"Showing ad - has been {turns} turns since we last forced")
            : No($"Ad was not shown because it has been too recently shown to this player {time}s");
    }
}

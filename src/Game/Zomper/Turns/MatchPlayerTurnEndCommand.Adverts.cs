using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

public sealed partial class MatchPlayerTurnEndCommand
{
    /// <summary>Counts a turn for adverts and other prompts that are shown again after a number of turns.</summary>
    public static void AdTuningTurnPlayed(Player player, DateTime commandTime)
    {
        foreach (var (etid, state) in player.ForcedPresentations)
        {
            if (etid == KnownETs.InterstitialAdEtid && IsNewDay(player, state, commandTime))
            {
                state.TurnsCounter = 0;
            }

            state.TurnsSinceLastForcedInterstitial++;
            state.TurnsCounter++;
            state.TurnsLastIncremented = Timestamp.FromDateTime(commandTime);
            StartSession(state, AdTuningComponent.Get(etid)?.ResetSessionLastTurnSeconds ?? 0, commandTime);
            state.SessionLastTurnAt = Timestamp.FromDateTime(commandTime);
        }
    }

    /// <summary>For some players, the tuning resets the count every day at a given hour.</summary>
    private static bool IsNewDay(Player player, ForcedPresentationState state, DateTime commandTime)
    {
        if (state.TurnsLastIncremented is null || player.GetEntityTemplateById(KnownETs.InterstitialAdEtid)?.Components?.AdTuning is not { } tuning)
        {
            return false;
        }

        var seconds = tuning.AltSeconds.FirstOrDefault(s => ServiceLocator.Requirements.CheckRequirements(s.Requirements, player, commandTime));
        return seconds?.ResetTurns == true
            && state.TurnsLastIncremented.ToDateTime() < GameTime.LastLocalHour(commandTime, tuning.ResetTurnsAtLocalHour);
    }

    /// <summary>Starts a new session if no turn was played for the given time.</summary>
    private static void StartSession(ForcedPresentationState state, int pauseSeconds, DateTime now)
    {
        if (pauseSeconds > 0 && (state.SessionLastTurnAt is null || (now - state.SessionLastTurnAt.ToDateTime()).TotalSeconds >= pauseSeconds))
        {
            state.SessionTimer = Timestamp.FromDateTime(now);
            state.SessionSeconds = state.SessionIttCount = 0;
        }
    }
}

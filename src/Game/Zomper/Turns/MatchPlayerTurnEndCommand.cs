using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Ends the player's turn in a match. So far it only knows how turns pace the adverts.</summary>
public sealed partial class MatchPlayerTurnEndCommand
{
    /// <summary>Counts a turn for everything that waits for some turns before it comes up again.</summary>
    public static void AdTuningTurnPlayed(Player player, DateTime commandTime)
    {
        foreach (var state in player.ForcedPresentations.Values)
        {
            state.TurnsSinceLastForcedInterstitial++;
            state.TurnsCounter++;
            state.TurnsLastIncremented = Timestamp.FromDateTime(commandTime);
            state.SessionLastTurnAt = Timestamp.FromDateTime(commandTime);
        }
    }
}

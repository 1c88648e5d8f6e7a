namespace Studio.Game;

// Keeps track of which of the opponent's turns the table still has to show.
public sealed partial class ZomperGameManager
{
    /// <summary>True if the table still has to show the opponent's last turn. Until then, scoreboards and lists don't include that turn.</summary>
    public static bool HasTurnToShow(Match match)
    {
        var player = GameState.Player;
        if (match is { IsSoloMatch: true } or { DeserializedGameState: null })
        {
            return false;
        }

        if (player.ResolvedMatches.Contains(match.UniqueId))
        {
            return !match.Conceded && !player.HasSeenEnd(match.UniqueId);
        }

        int turns = CountTurnsToShow(match);
        return turns > 0
            && player.PlayerTurnStates.GetValueOrDefault(match.UniqueId) is { Status: PlayerTurnStatus.RoundOver or PlayerTurnStatus.Intro } turn
            && turns > (turn.HasTurnsSeen ? turn.TurnsSeen : turns - 1);
    }

    /// <summary>
    /// Returns how many of the opponent's turns the player may see. A turn that the opponent has played first stays hidden until the player has
    /// played the same round.
    /// </summary>
    internal static int CountTurnsToShow(Match match)
    {
        var state = match.DeserializedGameState!;
        int theirs = state.GetNumTurnsForPlayer(match.OpponentId);
        return GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) > 0 ? theirs : Math.Min(theirs, state.GetNumTurnsForPlayer(GameState.Player.Id));
    }
}

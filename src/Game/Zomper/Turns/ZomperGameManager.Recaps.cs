namespace Studio.Game;

// What the table has still to show of the other's turns.
public sealed partial class ZomperGameManager
{
    /// <summary>The table has still to show the opponent's last turn. Until then it counts on no scoreboard, and in no list.</summary>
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

    /// <summary>How many of the opponent's turns the player may see: what the other has played in a round before him stays hidden until he has played, too.</summary>
    internal static int CountTurnsToShow(Match match)
    {
        var state = match.DeserializedGameState!;
        int theirs = state.GetNumTurnsForPlayer(match.OpponentId);
        return GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) > 0 ? theirs : Math.Min(theirs, state.GetNumTurnsForPlayer(GameState.Player.Id));
    }
}

namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>Returns a local match or a match of the match service, or null if there is none with this id.</summary>
    public Match? GetMatch(string matchId)
    {
        if (GameState.Player.LocalMatches.TryGetValue(matchId, out var local))
        {
            return local.ToMatch();
        }

        if (ServiceLocator.Social.Matches.AllMatches.GetValueOrDefault(matchId) is { } match)
        {
            return match;
        }

        _log.Error($"Could not find match with id {matchId}");
        return null;
    }

    /// <summary>
    /// Returns the player's turn state in a match. If there is none yet, a new one is returned, which is only stored if a player is passed.
    /// </summary>
    public PlayerTurnState GetPlayerTurnState(string matchId, Player? player)
    {
        if ((player ?? GameState.Player).PlayerTurnStates.TryGetValue(matchId, out var turn))
        {
            return turn;
        }

        turn = new PlayerTurnState { Boards = { new RoundBoardState() } };
        if (player is not null)
        {
            player.PlayerTurnStates[matchId] = turn;
        }

        return turn;
    }

    /// <summary>Returns the number of turns that the player has played in a match, as far as this device knows.</summary>
    internal int CountTurns(string matchId, Player player) => GetMatch(matchId)?.DeserializedGameState?.GetNumTurnsForPlayer(player.Id) ?? 0;

    /// <summary>Finds the matches against other players in which it is the player's turn.</summary>
    public bool HasPlayerTurnMatch(out List<Match> matches)
    {
        matches =
        [
            .. ServiceLocator.Social.Matches.AllMatches.Values
                .Where(m => m.IsClassicMatch && m.Status == Match.MatchStatus_InProgress && m.ActivePlayer == GameState.Player.Id),
        ];
        return matches.Count > 0;
    }

    /// <summary>True if the player has reached today's limit of gems for videos.</summary>
    public bool IsGemRvCapped()
    {
        var player = GameState.Player;
        return player.RvGemTimes >= player.Tuning.RvGemDailyCap && player.RvGemCapExpiry?.ToDateTime() > GameTime.Now;
    }
}

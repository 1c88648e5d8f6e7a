namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>A match of the device or of the match service.</summary>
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

    /// <summary>The player's turn in a match. A new one is stored only for a player who is named.</summary>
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

    /// <summary>How many turns the player has had in a match, as far as this device knows.</summary>
    internal int CountTurns(string matchId, Player player) => GetMatch(matchId)?.DeserializedGameState?.GetNumTurnsForPlayer(player.Id) ?? 0;

    /// <summary>Finds the matches with other players that wait for this one.</summary>
    public bool HasPlayerTurnMatch(out List<Match> matches)
    {
        matches =
        [
            .. ServiceLocator.Social.Matches.AllMatches.Values
                .Where(m => m.IsClassicMatch && m.Status == Match.MatchStatus_InProgress && m.ActivePlayer == GameState.Player.Id),
        ];
        return matches.Count > 0;
    }

    /// <summary>The player has had today's gems for videos.</summary>
    public bool IsGemRvCapped()
    {
        var player = GameState.Player;
        return player.RvGemTimes >= player.Tuning.RvGemDailyCap && player.RvGemCapExpiry?.ToDateTime() > GameTime.Now;
    }
}

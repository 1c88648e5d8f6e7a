using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>A dice match with its players and all submitted turns. Whether the match is over is determined by its owner.</summary>
public sealed partial class MatchGameState
{
    public MatchGamePlayer? MyPlayer => GetPlayer(GameState.Player.Id, other: false);

    public MatchGamePlayer? OpponentPlayer => GetPlayer(GameState.Player.Id, other: true);

    /// <summary>The 1-based number of the current round.</summary>
    public int CurrentRound => (Turns.Count / 2) + 1;

    /// <summary>Returns the first player with this id, or with a different id if <paramref name="other"/> is set.</summary>
    public MatchGamePlayer? GetPlayer(long playerId, bool other) => Players.FirstOrDefault(p => p.PlayerId == playerId != other);

    public void AddPlayer(long playerId)
    {
        if (GetPlayer(playerId, other: false) is null)
        {
            Players.Add(new MatchGamePlayer { PlayerId = playerId });
        }
    }

    /// <summary>Replaces a player's id, after the services have assigned a new one.</summary>
    public void MovePlayer(long from, long to)
    {
        foreach (var player in Players.Where(player => player.PlayerId == from))
        {
            player.PlayerId = to;
        }

        foreach (var turn in Turns.Where(turn => turn.PlayerId == from))
        {
            turn.PlayerId = to;
        }
    }

    /// <summary>Creates a turn without submitting it.</summary>
    public MatchGameStateTurn CreatePlayerTurn(long playerId, int turnScore, IEnumerable<RoundBoardState> boards) => new()
    {
        PlayerId = playerId,
        Score = turnScore,
        PlayedAt = Timestamp.FromDateTime(GameTime.Now),
        Boards = { boards },
    };

    /// <summary>Adds a turn and its score. Turns that aren't the current player's count for the opponent.</summary>
    public void SubmitTurn(MatchGameStateTurn turn)
    {
        Find(botSubmit: turn.PlayerId != Find(botSubmit: false).PlayerId).Score += turn.Score;
        Turns.Add(turn);
    }

    public void SubmitTurn(int turnScore, bool botSubmit, IEnumerable<RoundBoardState> boards) =>
        SubmitTurn(CreatePlayerTurn(Find(botSubmit).PlayerId, turnScore, boards));

    /// <summary>Groups the turns into rounds. Turns alternate, starting with the first.</summary>
    public List<Round> GetTurnsByRound() =>
        [.. Turns.Chunk(2).Select(pair => (First: pair[0], Second: pair.ElementAtOrDefault(1)) switch
        {
            var (first, second) when first.PlayerId == GameState.Player.Id => new Round(first, second),
            var (first, second) => new Round(second, first),
        })];

    public int GetNumTurnsForPlayer(long playerId) => Turns.Count(t => t.PlayerId == playerId);

    /// <summary>Returns a player's latest turn, or the one <paramref name="offset"/> turns earlier.</summary>
    public MatchGameStateTurn? GetPlayersLastTurn(long playerId, int offset) =>
        Turns.Reverse().Where(t => t.PlayerId == playerId).Skip(offset).FirstOrDefault();

    /// <summary>Returns the id of the leading player, or 0 for a draw.</summary>
    public long GetWinningPlayer()
    {
        MatchGamePlayer mine = Find(botSubmit: false), theirs = Find(botSubmit: true);
        return mine.Score == theirs.Score ? 0 : mine.Score > theirs.Score ? mine.PlayerId : theirs.PlayerId;
    }

    private MatchGamePlayer Find(bool botSubmit) =>
        GetPlayer(GameState.Player.Id, botSubmit)
        ?? throw new InvalidOperationException($"The match {MatchId} has no {(botSubmit ? "opponent" : "participant for the current player")}.");

    /// <summary>One turn of each player. Null if the player hasn't had their turn yet.</summary>
    public readonly record struct Round(MatchGameStateTurn? playerTurn, MatchGameStateTurn? opponentTurn);
}

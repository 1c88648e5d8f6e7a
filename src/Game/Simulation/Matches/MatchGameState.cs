using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>One dice match: who plays, and every turn that was submitted. The one who holds it knows whether it is over.</summary>
public sealed partial class MatchGameState
{
    public MatchGamePlayer? MyPlayer => GetPlayer(GameState.Player.Id, other: false);

    public MatchGamePlayer? OpponentPlayer => GetPlayer(GameState.Player.Id, other: true);

    /// <summary>Counted from 1.</summary>
    public int CurrentRound => (Turns.Count / 2) + 1;

    /// <summary>The first participant with an id, or the first with another one.</summary>
    public MatchGamePlayer? GetPlayer(long playerId, bool other) => Players.FirstOrDefault(p => p.PlayerId == playerId != other);

    public void AddPlayer(long playerId)
    {
        if (GetPlayer(playerId, other: false) is null)
        {
            Players.Add(new MatchGamePlayer { PlayerId = playerId });
        }
    }

    /// <summary>A participant has got another id.</summary>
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

    /// <summary>Makes a turn that is not submitted yet.</summary>
    public MatchGameStateTurn CreatePlayerTurn(long playerId, int turnScore, IEnumerable<RoundBoardState> boards) => new()
    {
        PlayerId = playerId,
        Score = turnScore,
        PlayedAt = Timestamp.FromDateTime(GameTime.Now),
        Boards = { boards },
    };

    /// <summary>Adds a turn and its score. What isn't the current player's counts for the opponent.</summary>
    public void SubmitTurn(MatchGameStateTurn turn)
    {
        Find(botSubmit: turn.PlayerId != Find(botSubmit: false).PlayerId).Score += turn.Score;
        Turns.Add(turn);
    }

    public void SubmitTurn(int turnScore, bool botSubmit, IEnumerable<RoundBoardState> boards) =>
        SubmitTurn(CreatePlayerTurn(Find(botSubmit).PlayerId, turnScore, boards));

    /// <summary>Pairs the turns, which alternate from the first.</summary>
    public List<Round> GetTurnsByRound() =>
        [.. Turns.Chunk(2).Select(pair => (First: pair[0], Second: pair.ElementAtOrDefault(1)) switch
        {
            var (first, second) when first.PlayerId == GameState.Player.Id => new Round(first, second),
            var (first, second) => new Round(second, first),
        })];

    public int GetNumTurnsForPlayer(long playerId) => Turns.Count(t => t.PlayerId == playerId);

    /// <summary>The participant's latest turn, or one so many turns before it.</summary>
    public MatchGameStateTurn? GetPlayersLastTurn(long playerId, int offset) =>
        Turns.Reverse().Where(t => t.PlayerId == playerId).Skip(offset).FirstOrDefault();

    /// <summary>The id of the one ahead; 0 for a draw.</summary>
    public long GetWinningPlayer()
    {
        MatchGamePlayer mine = Find(botSubmit: false), theirs = Find(botSubmit: true);
        return mine.Score == theirs.Score ? 0 : mine.Score > theirs.Score ? mine.PlayerId : theirs.PlayerId;
    }

    private MatchGamePlayer Find(bool botSubmit) =>
        GetPlayer(GameState.Player.Id, botSubmit)
        ?? throw new InvalidOperationException($"The match {MatchId} has no {(botSubmit ? "opponent" : "participant for the current player")}.");

    /// <summary>A turn of each player; null for one who has not played yet.</summary>
    public readonly record struct Round(MatchGameStateTurn? playerTurn, MatchGameStateTurn? opponentTurn);
}

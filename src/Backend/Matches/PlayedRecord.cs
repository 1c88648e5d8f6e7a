using System.Buffers;
using System.Security.Cryptography;
using System.Text.Json;
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend;

/// <summary>A match's record as a game sends it: who has played which turns.</summary>
internal sealed class PlayedRecord
{
    /// <summary>Matches of another mode have rules of their own, and begin on the players' devices.</summary>
    private const string ClassicMode = "classic";
    private const int Dice = 6;
    private const int MaxBoards = 50;
    private const int DigestBytes = 12;
    private readonly MatchGameState _state;

    private PlayedRecord(MatchGameState state)
    {
        _state = state;
        Turns = new byte[(state.Turns.Count + 1) * DigestBytes];
        Digest(new MatchGameState { Mode = state.Mode }, Turns);
        for (int i = 0; i < state.Turns.Count; i++)
        {
            var turn = state.Turns[i];
            var playedAt = turn.PlayedAt;
            turn.PlayedAt = null;
            Digest(turn, Turns.AsSpan((i + 1) * DigestBytes));
            turn.PlayedAt = playedAt;
        }
    }

    public string MatchId => _state.MatchId;

    /// <summary>
    /// Tells the game's mode and each turn from others. The time of a turn doesn't count: a game that sends it once more makes it anew.
    /// </summary>
    public byte[] Turns { get; }

    public int TurnCount => _state.Turns.Count;

    /// <summary>Who played the last turn.</summary>
    public long LastPlayer => _state.Turns.LastOrDefault()?.PlayerId ?? 0;

    /// <summary>Who has more points; 0 when nobody has.</summary>
    public long Leader => _state.Players.OrderByDescending(player => player.Score).ToList() switch
    {
        [] => 0,
        [var first] => first.PlayerId,
        [var first, var second, ..] => first.Score == second.Score ? 0 : first.PlayerId,
    };

    /// <inheritdoc cref="MatchGameState.IsDecided"/>
    public bool IsOver(int winningScore) => _state.IsDecided(winningScore);

    /// <summary>
    /// Whether the other's game can show it, and count as this one does: only those who sit there play, each once, with dice that there
    /// are. The record of a match with a bot reaches nobody else.
    /// </summary>
    public bool Suits(MatchRecord match) => match.IsBotMatch
        || (_state.Mode == ClassicMode && _state.Players.All(player => match.Players.Contains(player.PlayerId))
            && _state.Players.DistinctBy(player => player.PlayerId).Count() == _state.Players.Count
            && (_state.Turns.LastOrDefault()?.Boards ?? []) is { Count: <= MaxBoards } boards && boards.All(IsPossible));

    /// <summary>Reads the JSON of a record; null for none, or for one whose scores don't come from its turns.</summary>
    /// <param name="json">A text that holds the record, in its quotes.</param>
    /// <param name="isQuotedTwice">The text holds another one with the record.</param>
    public static PlayedRecord? Read(ReadOnlySpan<byte> json, bool isQuotedTwice)
    {
        byte[] once = ArrayPool<byte>.Shared.Rent(json.Length);
        byte[] twice = ArrayPool<byte>.Shared.Rent(json.Length);
        try
        {
            var record = Unquote(json, once);
            if (record.IsEmpty)
            {
                return null;
            }

            var state = PlayedRecordParser.Read(isQuotedTwice ? Unquote(record, twice) : record);
            return state.Players.All(player => player.Score == state.Turns.Where(turn => turn.PlayerId == player.PlayerId).Sum(turn => (long)turn.Score))
                && state.Turns.All(turn => state.Players.Any(player => player.PlayerId == turn.PlayerId))
                ? new(state) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidJsonException or InvalidProtocolBufferException or InvalidOperationException)
        {
            return null;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(once);
            ArrayPool<byte>.Shared.Return(twice);
        }
    }

    /// <summary>Whether these turns begin with all of the others.</summary>
    public static bool Contains(ReadOnlySpan<byte> turns, ReadOnlySpan<byte> others) => turns.StartsWith(others);

    /// <summary>Whether there is exactly one turn more.</summary>
    public bool Continues(ReadOnlySpan<byte> turns) => Turns.Length == (turns.Length == 0 ? DigestBytes : turns.Length) + DigestBytes && Contains(Turns, turns);

    /// <summary>Whether the last turn has the points of its dice, or none because the last roll had none.</summary>
    public bool IsCounted => _state.Turns.LastOrDefault() is not { } turn || turn.Score == 0
        || turn.Score == turn.Boards.SelectMany(board => board.Rows).SelectMany(row => DiceScores.Find(row.Dice, out _)).Sum(score => score.Score);

    private static ReadOnlySpan<byte> Unquote(ReadOnlySpan<byte> json, Span<byte> text)
    {
        var reader = new Utf8JsonReader(json);
        if (json.IsEmpty || !reader.Read() || reader.TokenType == JsonTokenType.Null)
        {
            return [];
        }

        int length = reader.CopyString(text);

        // Fails when there is more.
        reader.Read();
        return text[..length];
    }

    private static bool IsPossible(RoundBoardState board) =>
        board.Rows.Count <= Dice && board.Rows.SelectMany(row => row.Dice).ToList() is { Count: <= Dice } dice && dice.TrueForAll(die => die is > 0 and <= Dice);

    private static void Digest(IMessage part, Span<byte> to)
    {
        int size = part.CalculateSize();
        Span<byte> bytes = size <= 512 ? stackalloc byte[size] : new byte[size];
        part.WriteTo(bytes);
        Span<byte> hash = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(bytes, hash);
        hash[..DigestBytes].CopyTo(to);
    }
}

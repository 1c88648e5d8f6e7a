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
    private const int Dice = DiceRolls.Dice;
    private const int MaxBoards = 20;
    private const int MaxPlayers = 2;

    /// <summary>Whoever has nothing but bad luck has won or lost long before.</summary>
    private const int MaxTurns = 1000;

    private const int DigestBytes = 12;

    /// <summary>What can't stand in a text as it is.</summary>
    private static readonly SearchValues<byte> _signsInTexts = SearchValues.Create([(byte)'"', (byte)'\\', .. Enumerable.Range(0, ' ').Select(sign => (byte)sign)]);
    private readonly MatchGameState _state;

    /// <summary>The first turns as they were written for an earlier record, and how many they are.</summary>
    private readonly (byte[]? Text, int Count) _written;
    private byte[]? _writtenTurns;

    private PlayedRecord(MatchGameState state, byte[] turnsText, PlayedRecord? earlier)
    {
        _state = state;
        TurnsText = turnsText;
        Turns = new byte[(state.Turns.Count + 1) * DigestBytes];
        int known = earlier?._state.Mode != state.Mode ? 0
            : 1 + earlier._state.Turns.TakeWhile((turn, i) => i < state.Turns.Count && ReferenceEquals(turn, state.Turns[i])).Count();
        earlier?.Turns.AsSpan(0, known * DigestBytes).CopyTo(Turns);
        _written = known > 1 && known == earlier!.TurnCount + 1 && earlier._writtenTurns is { } text ? (text, earlier.TurnCount) : default;
        if (known == 0)
        {
            Digest(new MatchGameState { Mode = state.Mode }, Turns);
        }

        for (int i = Math.Max(known, 1); i <= state.Turns.Count; i++)
        {
            var turn = state.Turns[i - 1];
            var playedAt = turn.PlayedAt;
            turn.PlayedAt = null;
            Digest(turn, Turns.AsSpan(i * DigestBytes));
            turn.PlayedAt = playedAt;
        }
    }

    public string MatchId => _state.MatchId;

    /// <summary>The turns as the record tells them, to know them again; empty where they were told in another form.</summary>
    public byte[] TurnsText { get; }

    public IReadOnlyList<MatchGameStateTurn> AllTurns => _state.Turns;

    /// <summary>
    /// Tells the game's mode and each turn from others. The time of a turn doesn't count: a game that sends it once more makes it anew.
    /// </summary>
    public byte[] Turns { get; }

    public int TurnCount => _state.Turns.Count;

    /// <summary>The player who took the last turn.</summary>
    public long LastPlayer => _state.Turns.LastOrDefault()?.PlayerId ?? 0;

    /// <summary>What the last turn brought.</summary>
    public int LastScore => _state.Turns.LastOrDefault()?.Score ?? 0;

    /// <summary>The player with more points; 0 for a draw.</summary>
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
            && (_state.Turns.LastOrDefault()?.Boards ?? []) is { Count: <= MaxBoards } boards && boards.All(IsPossible) && boards.SkipLast(1).All(IsFull));

    /// <summary>Reads the JSON of a record; null for none, or for one that nobody can have played.</summary>
    /// <param name="json">A text that holds the record, in its quotes.</param>
    /// <param name="isQuotedTwice">The text holds another one with the record.</param>
    /// <param name="earlier">A record of the same match, if one is known: turns that both tell in the same words are not read again.</param>
    public static PlayedRecord? Read(byte[] json, bool isQuotedTwice, PlayedRecord? earlier)
    {
        byte[] once = ArrayPool<byte>.Shared.Rent(json.Length);
        try
        {
            var record = once.AsMemory(0, isQuotedTwice ? UnquoteTwice(json, once) : Unquote(json, once));

            if (record.IsEmpty)
            {
                return null;
            }

            var state = PlayedRecordParser.Read(record, earlier, out var turns);
            return state.Players.Count <= MaxPlayers && state.Turns.Count <= MaxTurns && HasScoresOfTurns(state) ? new(state, turns.ToArray(), earlier) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidJsonException or InvalidProtocolBufferException or InvalidOperationException)
        {
            return null;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(once);
        }
    }

    /// <summary>The record as it goes to the other's game.</summary>
    public byte[] Write()
    {
        _writtenTurns ??= RecordWriter.WriteTurns(_state, _written.Text, _written.Count);
        return RecordWriter.Write(_state, _writtenTurns);
    }

    /// <summary>Whether these turns begin with all of the others.</summary>
    public static bool Contains(ReadOnlySpan<byte> turns, ReadOnlySpan<byte> others) => turns.StartsWith(others);

    /// <summary>Whether there is exactly one turn more.</summary>
    public bool Continues(ReadOnlySpan<byte> turns) => Turns.Length == (turns.Length == 0 ? DigestBytes : turns.Length) + DigestBytes && Contains(Turns, turns);

    /// <summary>Whether the last turn has the points of its dice, and dice that chance can bring; or no points, because the last roll had none.</summary>
    public bool IsCounted
    {
        get
        {
            if (_state.Turns.LastOrDefault() is not { Score: not 0 } turn)
            {
                return true;
            }

            var rows = turn.Boards.SelectMany(FindRows).ToList();
            return rows.Sum(row => row.Points) == turn.Score && DiceChances.Find(rows) > DiceChances.Least;
        }
    }

    private static bool HasScoresOfTurns(MatchGameState state)
    {
        foreach (var player in state.Players)
        {
            long score = 0;
            foreach (var turn in state.Turns)
            {
                score += turn.PlayerId == player.PlayerId ? turn.Score : 0;
            }

            if (score != player.Score)
            {
                return false;
            }
        }

        var playerIds = state.Players.Select(player => player.PlayerId).ToList();
        return state.Turns.All(turn => playerIds.Contains(turn.PlayerId));
    }

    private static int UnquoteTwice(ReadOnlySpan<byte> json, Span<byte> text)
    {
        // Records are full of quotes, for which the reader for all forms goes from sign to sign.
        if (json.Length >= 6 && json.StartsWith("\"\\\""u8) && json.EndsWith("\\\"\""u8) && TryReplace(json[3..^3], "\\\\\\\""u8, text, out int length))
        {
            return length;
        }

        byte[] once = text[..Unquote(json, text)].ToArray();
        return Unquote(once, text);
    }

    /// <summary>Gives the length of the text; 0 for none.</summary>
    private static int Unquote(ReadOnlySpan<byte> json, Span<byte> text)
    {
        if (json is [(byte)'"', .. var inside, (byte)'"'] && TryReplace(inside, "\\\""u8, text, out int length))
        {
            return length;
        }

        var reader = new Utf8JsonReader(json);
        if (json.IsEmpty || !reader.Read() || reader.TokenType == JsonTokenType.Null)
        {
            return 0;
        }

        length = reader.CopyString(text);

        // Fails when there is more.
        reader.Read();
        return length;
    }

    /// <summary>Puts quotes where they stand in their quoted form; false when anything else is quoted.</summary>
    private static bool TryReplace(ReadOnlySpan<byte> json, ReadOnlySpan<byte> quotedQuote, Span<byte> text, out int length)
    {
        length = 0;
        while (json.IndexOfAny(_signsInTexts) is >= 0 and var plain)
        {
            if (!json[plain..].StartsWith(quotedQuote))
            {
                return false;
            }

            json[..plain].CopyTo(text[length..]);
            length += plain;
            text[length++] = (byte)'"';
            json = json[(plain + quotedQuote.Length)..];
        }

        json.CopyTo(text[length..]);
        length += json.Length;
        return true;
    }

    /// <summary>What was set aside on a board: from how many dice, how many of them, and what they brought.</summary>
    private static IEnumerable<(int Dice, int Taken, int Points)> FindRows(RoundBoardState board)
    {
        int left = Dice;
        foreach (var row in board.Rows.Where(row => row.Dice.Count > 0))
        {
            yield return (left, row.Dice.Count, DiceScores.Find(row.Dice, out _).Sum(score => score.Score));
            left -= row.Dice.Count;
        }
    }

    /// <summary>Only when all six dice are set aside there are six new ones.</summary>
    private static bool IsFull(RoundBoardState board) => board.Rows.Sum(row => row.Dice.Count) == Dice;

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

using System.Buffers;
using System.Security.Cryptography;
using System.Text.Json;
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend;

/// <summary>The record of a match as sent by a game, with all its turns.</summary>
internal sealed class PlayedRecord
{
    /// <summary>
    /// Only matches in this mode are played between people. The others have different rules, and are created on the players' devices.
    /// </summary>
    private const string ClassicMode = "classic";
    private const int Dice = DiceRolls.Dice;
    private const int MaxBoards = 20;
    private const int MaxPlayers = 2;

    /// <summary>Even with nothing but bad luck, a match is over long before this.</summary>
    private const int MaxTurns = 1000;

    private const int DigestBytes = 12;

    /// <summary>Characters that must be escaped in a JSON string.</summary>
    private static readonly SearchValues<byte> _signsInTexts = SearchValues.Create([(byte)'"', (byte)'\\', .. Enumerable.Range(0, ' ').Select(sign => (byte)sign)]);
    private readonly MatchGameState _state;

    /// <summary>The turns that were already written for an earlier record, and their number.</summary>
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

    /// <summary>The JSON text of the turns, by which they are recognised in the next record. Empty if the fast parser couldn't read them.</summary>
    public byte[] TurnsText { get; }

    public IReadOnlyList<MatchGameStateTurn> AllTurns => _state.Turns;

    /// <summary>
    /// Hashes of the mode and of each turn, to compare records. The time of a turn isn't included, because a game that sends a turn again gives it a
    /// new time.
    /// </summary>
    public byte[] Turns { get; }

    public int TurnCount => _state.Turns.Count;

    /// <summary>The player who played the last turn.</summary>
    public long LastPlayer => _state.Turns.LastOrDefault()?.PlayerId ?? 0;

    /// <summary>The points of the last turn.</summary>
    public int LastScore => _state.Turns.LastOrDefault()?.Score ?? 0;

    /// <summary>The player with more points, or 0 for a draw.</summary>
    public long Leader => _state.Players.OrderByDescending(player => player.Score).ToList() switch
    {
        [] => 0,
        [var first] => first.PlayerId,
        [var first, var second, ..] => first.Score == second.Score ? 0 : first.PlayerId,
    };

    /// <inheritdoc cref="MatchGameState.IsDecided"/>
    public bool IsOver(int winningScore) => _state.IsDecided(winningScore);

    /// <summary>
    /// Returns true if the opponent's game can show the record and will count it in the same way: it may only contain the match's players, each of
    /// them once, and possible dice. Records of matches with bots aren't checked, because nobody else receives them.
    /// </summary>
    public bool Suits(MatchRecord match) => match.IsBotMatch
        || (_state.Mode == ClassicMode && _state.Players.All(player => match.Players.Contains(player.PlayerId))
            && _state.Players.DistinctBy(player => player.PlayerId).Count() == _state.Players.Count
            && (_state.Turns.LastOrDefault()?.Boards ?? []) is { Count: <= MaxBoards } boards && boards.All(IsPossible) && boards.SkipLast(1).All(IsFull));

    /// <summary>Reads a record from JSON. Returns null if there is none, or if it is invalid.</summary>
    /// <param name="json">A JSON string that contains the record, including its quotes.</param>
    /// <param name="isQuotedTwice">True if the string contains another JSON string with the record.</param>
    /// <param name="earlier">An earlier record of the same match, or null. Turns with the same text aren't parsed again.</param>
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

    /// <summary>Writes the record for the opponent's game.</summary>
    public byte[] Write()
    {
        _writtenTurns ??= RecordWriter.WriteTurns(_state, _written.Text, _written.Count);
        return RecordWriter.Write(_state, _writtenTurns);
    }

    /// <summary>Returns true if the first turns are the same as all of the others.</summary>
    public static bool Contains(ReadOnlySpan<byte> turns, ReadOnlySpan<byte> others) => turns.StartsWith(others);

    /// <summary>Returns true if the record contains exactly one turn more.</summary>
    public bool Continues(ReadOnlySpan<byte> turns) => Turns.Length == (turns.Length == 0 ? DigestBytes : turns.Length) + DigestBytes && Contains(Turns, turns);

    /// <summary>True if the last turn's points match its dice, and the dice are a plausible result. A turn without points is always valid.</summary>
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
        // Records contain many quotes, which are slow to unescape with the general JSON reader.
        if (json.Length >= 6 && json.StartsWith("\"\\\""u8) && json.EndsWith("\\\"\""u8) && TryReplace(json[3..^3], "\\\\\\\""u8, text, out int length))
        {
            return length;
        }

        byte[] once = text[..Unquote(json, text)].ToArray();
        return Unquote(once, text);
    }

    /// <summary>Returns the length of the unescaped text, or 0 if there is none.</summary>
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

        // Throws if there is more text after the string.
        reader.Read();
        return length;
    }

    /// <summary>Unescapes quotes. Returns false if other characters are escaped.</summary>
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

    /// <summary>Returns the dice that were set aside from each roll: how many were rolled, how many were set aside, and their points.</summary>
    private static IEnumerable<(int Dice, int Taken, int Points)> FindRows(RoundBoardState board)
    {
        int left = Dice;
        foreach (var row in board.Rows.Where(row => row.Dice.Count > 0))
        {
            yield return (left, row.Dice.Count, DiceScores.Find(row.Dice, out _).Sum(score => score.Score));
            left -= row.Dice.Count;
        }
    }

    /// <summary>Returns true if all six dice were set aside. Only then does the player get six new ones.</summary>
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

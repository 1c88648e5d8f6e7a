/*
 * Reads a match record in one pass over its UTF-8 bytes and falls back to the general parser when
 * anything unexpected appears. Read starts TryRead on the outermost object; TryRead and TryReadAll
 * walk objects and lists and call a Member method for each property, and a false result travels
 * back up to Read. Read then drops the half-filled state and parses the whole text again, so a
 * Member method can refuse a value without cleaning up.
 */
using System.Buffers.Text;
using System.Text;
using System.Text.Json;
using Google.Protobuf;
using Google.Protobuf.Collections;
using Google.Protobuf.WellKnownTypes;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Parses match records in the exact form in which games write them, several times faster than the general parser, which handles all other forms. A
/// record contains all previous turns; those whose text hasn't changed since the last record aren't parsed again.
/// </summary>
internal static class PlayedRecordParser
{
    /// <summary>
    /// Skips unknown fields, so a record that the fast path refuses because of an unfamiliar name
    /// can still be read.
    /// </summary>
    private static readonly JsonParser _parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    /// <summary>Reads the value at the reader's position into a member. Returns false if the general parser must be used.</summary>
    private delegate bool Member<T>(ref Utf8JsonReader reader, ReadOnlySpan<byte> name, T to);

    /// <summary>Parses a record. Throws the same exceptions as the general parser.</summary>
    /// <param name="earlier">An earlier record of the match, or null.</param>
    /// <param name="turns">Receives the JSON text of the turns, or nothing if the general parser was used.</param>
    public static MatchGameState Read(ReadOnlyMemory<byte> json, PlayedRecord? earlier, out ReadOnlyMemory<byte> turns)
    {
        var text = default(ReadOnlyMemory<byte>);
        try
        {
            var reader = new Utf8JsonReader(json.Span);
            var state = new MatchGameState();
            // The last Read must find nothing after the object; trailing content makes it throw,
            // which also leads to the general parser.
            if (reader.Read() && TryRead(ref reader, state, ReadState) && !reader.Read())
            {
                turns = text;
                return state;
            }
        }
        catch (JsonException)
        {
            // The general parser throws a better exception.
        }

        turns = default;
        return _parser.Parse<MatchGameState>(Encoding.UTF8.GetString(json.Span));

        bool ReadState(ref Utf8JsonReader reader, ReadOnlySpan<byte> name, MatchGameState state)
        {
            if (reader.TokenType != JsonTokenType.StartArray || !name.SequenceEqual("turns"u8) || state.Turns.Count > 0)
            {
                return ReadMember(ref reader, name, state);
            }

            int start = (int)reader.BytesConsumed;
            int readerStart = 0;
            if (earlier is not null && FindEnd(json.Span[start..], earlier.TurnsText) is > 0 and var length)
            {
                // The new reader starts behind the known turns. With the old reader's state it is
                // inside a list that has just opened, so it accepts an item or ']' next, and
                // TryReadAll still sees StartArray. The callers continue with it, because the
                // parameter is a ref. Its BytesConsumed counts from readerStart.
                readerStart = start + length;
                reader = new Utf8JsonReader(json.Span[readerStart..], isFinalBlock: true, reader.CurrentState);
                state.Turns.Add(earlier.AllTurns);
            }

            bool isRead = TryReadAll(ref reader, state.Turns, () => new(), ReadTurn);
            // The ']' was consumed last, so - 1 leaves it out: "[{A} , {B} ]" gives "{A} , {B}".
            // Without the trailing space, FindEnd can match this text even if a comma follows
            // directly in the next record.
            text = json[start..(readerStart + (int)reader.BytesConsumed - 1)].TrimEnd((byte)' ');
            return isRead;
        }
    }

    /// <summary>
    /// Returns the position after the given items, where the list ends or the next item begins. Returns 0 if the list doesn't begin with these items.
    /// </summary>
    private static int FindEnd(ReadOnlySpan<byte> list, ReadOnlySpan<byte> items)
    {
        if (items.IsEmpty || !list.StartsWith(items))
        {
            return 0;
        }

        // Example: the items "{A}" in the list "{A} , {B}]" give 10 - 5 = 5, just behind the
        // comma. The new reader doesn't see that comma, so a '{' must follow it, or ",]" would
        // pass as a proper end. White space other than spaces gives 0, and the turns are read from
        // the first.
        return list[items.Length..].TrimStart((byte)' ') switch
        {
            [(byte)']', ..] and var end => list.Length - end.Length,
            [(byte)',', .. var next] when next.TrimStart((byte)' ') is [(byte)'{', ..] => list.Length - next.Length,
            _ => 0,
        };
    }

    private static bool ReadMember(ref Utf8JsonReader reader, ReadOnlySpan<byte> name, MatchGameState state)
    {
        if (reader.TokenType == JsonTokenType.StartArray)
        {
            return name.SequenceEqual("turns"u8) ? TryReadAll(ref reader, state.Turns, () => new(), ReadTurn)
                : name.SequenceEqual("generatedBotTurns"u8) ? TryReadAll(ref reader, state.GeneratedBotTurns, () => new(), ReadTurn)
                : name.SequenceEqual("players"u8) && TryReadAll(ref reader, state.Players, () => new(), ReadPlayer);
        }

        // A createdAt that isn't a number in a string falls through the chain: a bare number or
        // null fails the String check, and "abc" matches none of the later names.
        if (name.SequenceEqual("createdAt"u8) && TryReadLong(ref reader, out long createdAt))
        {
            state.CreatedAt = createdAt;
        }
        else if (name.SequenceEqual("botDifficultyEtid"u8) && TryReadInt(ref reader, out int difficulty))
        {
            state.BotDifficultyEtid = difficulty;
        }
        else if (reader.TokenType != JsonTokenType.String)
        {
            return false;
        }
        else if (name.SequenceEqual("matchId"u8))
        {
            state.MatchId = reader.GetString();
        }
        else if (name.SequenceEqual("mode"u8))
        {
            state.Mode = reader.GetString();
        }
        else if (name.SequenceEqual("local"u8))
        {
            state.Local = reader.GetString();
        }
        else
        {
            return false;
        }

        return true;
    }

    private static bool ReadPlayer(ref Utf8JsonReader reader, ReadOnlySpan<byte> name, MatchGamePlayer player)
    {
        if (name.SequenceEqual("playerId"u8) && TryReadLong(ref reader, out long id))
        {
            player.PlayerId = id;
            return true;
        }

        // -1 marks an unknown name or a value that isn't an int. A negative score in the record is
        // therefore refused too and left to the general parser, while 0 is accepted.
        player.Score = name.SequenceEqual("score"u8) && TryReadInt(ref reader, out int score) ? score : -1;
        return player.Score >= 0;
    }

    private static bool ReadTurn(ref Utf8JsonReader reader, ReadOnlySpan<byte> name, MatchGameStateTurn turn)
    {
        if (name.SequenceEqual("boards"u8))
        {
            return TryReadAll(ref reader, turn.Boards, () => new(), ReadBoard);
        }

        if (name.SequenceEqual("playerId"u8) && TryReadLong(ref reader, out long id))
        {
            turn.PlayerId = id;
            return true;
        }

        // 20 bytes are a time in whole seconds, 27 one with six decimals; seven decimals go to the
        // general parser. The 'Z' yields a UTC DateTime, and FromDateTime throws for other kinds.
        if (name.SequenceEqual("playedAt"u8))
        {
            // Only accepts complete UTC times, which both parsers read in the same way.
            bool isTime = reader is { TokenType: JsonTokenType.String, ValueSpan: [.., (byte)'Z'] and { Length: >= 20 and <= 27 } } && reader.TryGetDateTime(out var time)
                && (turn.PlayedAt = Timestamp.FromDateTime(time)) is not null;
            return isTime;
        }

        turn.Score = name.SequenceEqual("score"u8) && TryReadInt(ref reader, out int score) ? score : -1;
        return turn.Score >= 0;
    }

    private static bool ReadBoard(ref Utf8JsonReader reader, ReadOnlySpan<byte> name, RoundBoardState board) =>
        name.SequenceEqual("rows"u8) && TryReadAll(ref reader, board.Rows, () => new(), ReadRow);

    private static bool ReadRow(ref Utf8JsonReader reader, ReadOnlySpan<byte> name, RoundBoardRowState row)
    {
        if (!name.SequenceEqual("dice"u8) || reader.TokenType != JsonTokenType.StartArray)
        {
            return false;
        }

        // Stops at the first token that isn't an int, which must be the ']' for the row to count
        // as read.
        while (reader.Read() && TryReadInt(ref reader, out int die))
        {
            row.Dice.Add(die);
        }

        return reader.TokenType == JsonTokenType.EndArray;
    }

    /// <summary>
    /// Expects the reader on '{' and leaves it on the matching '}' if it succeeds. A member must
    /// likewise end on the last token of its value, because the loop expects a property name or '}'
    /// next.
    /// </summary>
    private static bool TryRead<T>(ref Utf8JsonReader reader, T to, Member<T> member)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
        {
            return false;
        }

        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            // The span points into the JSON bytes, so it stays valid when the reader moves on.
            var name = reader.ValueSpan;
            if (!reader.Read() || !member(ref reader, name, to))
            {
                return false;
            }
        }

        return reader.TokenType == JsonTokenType.EndObject;
    }

    /// <summary>
    /// Appends to the list, which lets ReadState put the earlier turns in first. An item that isn't
    /// an object, such as null, makes it fail.
    /// </summary>
    private static bool TryReadAll<T>(ref Utf8JsonReader reader, RepeatedField<T> to, Func<T> make, Member<T> member)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
        {
            return false;
        }

        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            var item = make();
            if (!TryRead(ref reader, item, member))
            {
                return false;
            }

            to.Add(item);
        }

        return true;
    }

    /// <summary>In this format, 64-bit numbers are written as strings.</summary>
    private static bool TryReadLong(ref Utf8JsonReader reader, out long number)
    {
        // Comparing the lengths refuses a text like "12x", where TryParse succeeds after 2 bytes.
        number = 0;
        return reader.TokenType == JsonTokenType.String && Utf8Parser.TryParse(reader.ValueSpan, out number, out int length) && length == reader.ValueSpan.Length;
    }

    private static bool TryReadInt(ref Utf8JsonReader reader, out int number)
    {
        number = 0;
        return reader.TokenType == JsonTokenType.Number && reader.TryGetInt32(out number);
    }
}

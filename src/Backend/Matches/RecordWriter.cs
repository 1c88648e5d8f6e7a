/*
 * Builds a record by copying prepared byte fragments and formatting the values between them. The
 * fragments hold names and punctuation with quotes already escaped for two levels, and many also
 * close the value before them, so their order in Write is fixed. WriteTurns must run first: it
 * returns the content of the list in the same escaped form, which Write inserts unchanged. The
 * state's generated bot turns are left out.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Writes the records of matches between people in the format that games read: JSON in a string in another string. Only known fields are written, so
/// nothing else that a game has sent can reach the opponent.
/// </summary>
internal static class RecordWriter
{
    private const int MaxLocaleLength = 20;
    /// <summary>
    /// Opens the outer string with a quote and the inner one with an escaped quote; _end closes
    /// them in reverse. In between, Quote turns each " into \\\", which decoding the outer string
    /// reduces to \" and decoding the inner one to ".
    /// </summary>
    private static readonly byte[] _start = [.. "\"\\\""u8, .. Quote("{\"matchId\":\"")];
    private static readonly byte[] _mode = Quote("\",\"mode\":\"");
    private static readonly byte[] _locale = Quote("\",\"local\":\"");
    private static readonly byte[] _created = Quote("\",\"createdAt\":\"");
    /// <summary>
    /// Closes the quote of createdAt but opens none, because 64-bit numbers are written as strings
    /// and smaller ones aren't.
    /// </summary>
    private static readonly byte[] _difficulty = Quote("\",\"botDifficultyEtid\":");
    private static readonly byte[] _players = Quote(",\"players\":[");
    private static readonly byte[] _player = Quote("{\"playerId\":\"");
    private static readonly byte[] _score = Quote("\",\"score\":");
    private static readonly byte[] _playedAt = Quote(",\"playedAt\":\"");
    private static readonly byte[] _boards = Quote("\",\"boards\":[");
    private static readonly byte[] _rows = Quote("{\"rows\":[");
    private static readonly byte[] _dice = Quote("{\"dice\":[");
    private static readonly byte[] _turns = Quote("],\"turns\":[");
    private static readonly byte[] _end = [.. Quote("]}"), .. "\\\"\""u8];

    /// <param name="turns">The result of <see cref="WriteTurns"/>.</param>
    public static byte[] Write(MatchGameState state, ReadOnlySpan<byte> turns)
    {
        using var text = new PooledBytes();
        text.Write(_start);
        Write(text, state.MatchId);
        text.Write(_mode);
        Write(text, state.Mode);
        text.Write(_locale);
        // Values are written without escaping, so a quote or backslash in the locale would break
        // the nested strings. A locale that is too long or has other signs becomes empty; en_US
        // passes.
        Write(text, state.Local.Length <= MaxLocaleLength && state.Local.All(sign => char.IsAsciiLetterOrDigit(sign) || sign is '-' or '_') ? state.Local : "");
        text.Write(_created);
        Write(text, Math.Max(state.CreatedAt, 0));
        text.Write(_difficulty);
        Write(text, Math.Max(state.BotDifficultyEtid, 0));
        text.Write(_players);
        for (int i = 0; i < state.Players.Count; i++)
        {
            text.Write(i > 0 ? ","u8 : default);
            text.Write(_player);
            Write(text, state.Players[i].PlayerId);
            text.Write(_score);
            Write(text, state.Players[i].Score);
            text.Write("}"u8);
        }

        text.Write(_turns);
        text.Write(turns);
        text.Write(_end);
        return text.Written.ToArray();
    }

    /// <summary>Writes all turns, reusing the text of earlier ones.</summary>
    /// <param name="earlier">The text of the turns that were already written.</param>
    /// <param name="count">The number of these turns.</param>
    public static byte[] WriteTurns(MatchGameState state, ReadOnlySpan<byte> earlier, int count)
    {
        using var text = new PooledBytes();
        // The comma depends on i, so count must match earlier: after 2 earlier turns, the next has
        // i = 2 and begins with a comma, while an empty text needs a count of 0.
        text.Write(earlier);
        for (int i = count; i < state.Turns.Count; i++)
        {
            text.Write(i > 0 ? ","u8 : default);
            Write(text, state.Turns[i]);
        }

        return text.Written.ToArray();
    }

    private static void Write(PooledBytes text, MatchGameStateTurn turn)
    {
        text.Write(_player);
        Write(text, turn.PlayerId);
        text.Write(_score);
        Write(text, turn.Score);
        // A turn without a time gets the Unix epoch. FFFFFFF drops trailing zeros, and the point
        // too if no digits remain, so the time takes 20 to 28 bytes and fits the span of 32.
        text.Write(_playedAt);
        (turn.PlayedAt?.ToDateTime() ?? DateTime.UnixEpoch).TryFormat(text.GetSpan(32), out int length, "yyyy-MM-dd'T'HH:mm:ss.FFFFFFF'Z'", CultureInfo.InvariantCulture);
        text.Advance(length);
        text.Write(_boards);
        for (int board = 0; board < turn.Boards.Count; board++)
        {
            text.Write(board > 0 ? ","u8 : default);
            text.Write(_rows);
            var rows = turn.Boards[board].Rows;
            for (int row = 0; row < rows.Count; row++)
            {
                text.Write(row > 0 ? ","u8 : default);
                text.Write(_dice);
                for (int die = 0; die < rows[row].Dice.Count; die++)
                {
                    text.Write(die > 0 ? ","u8 : default);
                    Write(text, rows[row].Dice[die]);
                }

                // Closes the dice and the row; the same text then closes the rows and the board,
                // and at last the boards and the turn. It has no quotes to escape.
                text.Write("]}"u8);
            }

            text.Write("]}"u8);
        }

        text.Write("]}"u8);
    }

    private static void Write(PooledBytes text, long number)
    {
        // The longest number, long.MinValue, takes exactly 20 bytes with its sign.
        number.TryFormat(text.GetSpan(20), out int length, default, CultureInfo.InvariantCulture);
        text.Advance(length);
    }

    /// <summary>Writes a text that contains no characters to escape.</summary>
    private static void Write(PooledBytes text, string plain) => text.Advance(Encoding.ASCII.GetBytes(plain, text.GetSpan(plain.Length)));

    /// <summary>Escapes JSON for a string in another string.</summary>
    private static byte[] Quote(string json) => Encoding.ASCII.GetBytes(json.Replace("\"", "\\\\\\\"", StringComparison.Ordinal));
}

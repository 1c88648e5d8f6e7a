/*
 * Checks two readers of match records, which are looked up by name through reflection. The first
 * must agree with the protobuf library's JSON parser, both in the message it reads and in the type
 * of exception it throws. The second takes the record as a JSON string, encoded once or twice, and
 * returns null for malformed input; an earlier result handed to it for reuse must not change the
 * outcome. Call runs the reflected methods, and Try turns a message or a parsing failure into text
 * that can be compared.
 */
using System.Reflection;
using System.Text;
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class PlayedRecordTest
{
    /// <summary>
    /// Skips members that the message doesn't define, where the default settings would throw.
    /// </summary>
    private static readonly JsonParser _parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    /// <summary>Options for writing JSON without escaping letters. The services' own options are internal.</summary>
    private static readonly System.Text.Json.JsonSerializerOptions _relaxed = new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    /// <summary>
    /// GetMethod without flags finds public methods only and throws if the name is overloaded, so
    /// renaming or overloading either Read breaks these tests at run time, not at build time.
    /// </summary>
    private static readonly MethodInfo _parse = typeof(BackendApp).Assembly.GetType("Studio.Backend.PlayedRecordParser")!.GetMethod("Read")!;
    private static readonly MethodInfo _read = typeof(BackendApp).Assembly.GetType("Studio.Backend.PlayedRecord")!.GetMethod("Read")!;

    /// <summary>
    /// The cases mix camel case and snake case names, numbers written as strings or exponents, time
    /// zone offsets, nulls, a repeated array, mismatched brackets, trailing content and empty
    /// input.
    /// </summary>
    [Theory]
    [InlineData("""{"matchId":"a","local":"en-US","mode":"classic","createdAt":"1700000000","botDifficultyEtid":7,"players":[{"playerId":"5","score":50},{"playerId":"6"}],"turns":[{"playerId":"5","playedAt":"2026-12-23T21:00:00.123Z","score":50,"boards":[{"rows":[{"dice":[1,5,5]},{}]}]}]}""")]
    [InlineData("""{ "match_id": "\u00e4\"", "turns": [{"playerId": 5, "score": "50", "playedAt": "2026-12-23T21:00:00+01:00"}], "players": null, "more": [{}] }""")]
    [InlineData("""{"turns":[{"score":-5}],"players":[{"score":-1}],"turns":[{"score":1e1}]}""")]
    [InlineData("""{"turns":[{"playedAt":"2026-12-23T21:00Z"}]}""")]
    [InlineData("""{"createdAt":"1x"}""")]
    [InlineData("""{"turns":[{"boards":[{"rows":[{"dice":[1,2}]}]}]}""")]
    [InlineData("""{"mode":"classic"} {}""")]
    [InlineData("")]
    public void A_match_record_is_parsed_like_the_standard_protobuf_parser_does(string json)
    {
        Assert.Equal(Try(() => _parser.Parse<MatchGameState>(json)), Try(() => (IMessage)Call(_parse, new ReadOnlyMemory<byte>(Encoding.UTF8.GetBytes(json)), null, null)!));
    }

    [Theory]
    [InlineData("""{"playerId":"5","score":50}, {"playerId":"6","score":1}""", 3)]
    [InlineData("""{"playerId":"5","score":50}""", 2)]
    [InlineData("""{"playerId":"5","score":49}, {"playerId":"5","score":1}""", 3)]
    [InlineData("""{"playerId":"5","score":50},""", null)]
    [InlineData("""{"playerId":"5","score":50} {"playerId":"6","score":1}""", null)]
    [InlineData("""{"playerId":"5","score":50}, 7""", null)]
    [InlineData("""{"playerId":"5","score":50}], "turns": [{"playerId":"6","score":1}""", 3)]
    public void Reusing_previously_parsed_turns_gives_the_same_result_as_parsing_again(string turns, int? parts)
    {
        object earlier = Read("""{"playerId":"5","score":50}""", null)!;

        byte[]? first = Digest(Read(turns, null));

        // The digest has 12 bytes per turn and 12 more, so two turns give 3 * 12 = 36. The last
        // case also has two turns, because a repeated "turns" array adds to the first. For
        // malformed turns, parts is null, which makes the product null, and the record must be
        // null too.
        Assert.Equal(parts * 12, first?.Length);
        Assert.Equal(first, Digest(Read(turns, earlier)));

        static byte[]? Digest(object? record) => (byte[]?)record?.GetType().GetProperty("Turns")!.GetValue(record);
        static object? Read(string turns, object? earlier)
        {
            // Keeps the players' totals equal to the sums of their turns: 49 + 1 is 50 for player
            // 5, and player 6 has 1 point only if a turn mentions them.
            string json = $$"""{"players": [{"playerId":"5","score":50}, {"playerId":"6","score":{{(turns.Contains('6') ? 1 : 0)}}}], "turns": [ {{turns}} ]}""";
            return Call(_read, Encoding.UTF8.GetBytes(System.Text.Json.JsonSerializer.Serialize(json)), false, earlier);
        }
    }

    [Theory]
    [InlineData("""{"mode":"classic"}""", true)]
    [InlineData("""{"mode":"clas\\sic","local":"\u00e4\t\""}""", true)]
    [InlineData("", false)]
    [InlineData("{", false)]
    public void A_match_record_can_be_read_from_a_once_or_twice_encoded_JSON_string(string record, bool isRead)
    {
        string text = System.Text.Json.JsonSerializer.Serialize(record);

        Assert.Equal(isRead, Call(_read, Encoding.UTF8.GetBytes(text), false, null) is not null);
        Assert.Equal(isRead, Call(_read, Encoding.UTF8.GetBytes(System.Text.Json.JsonSerializer.Serialize(text, _relaxed)), true, null) is not null);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("\"\"")]
    [InlineData("\"\\\"\"")]
    [InlineData("\"\\\"{\\\\\\\"mode\\\\\\\":\\\\\\\"\\\\\\\"}\"")]
    public void JSON_without_a_valid_match_record_is_ignored(string json) => Assert.Null(Call(_read, Encoding.UTF8.GetBytes(json), true, null));

    /// <summary>
    /// Without DoNotWrapExceptions, failures would arrive as TargetInvocationException and slip
    /// past the filter in Try.
    /// </summary>
    private static object? Call(MethodInfo method, params object?[] arguments) => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    /// <summary>
    /// Returns the formatted message or the exception's type name. Messages of exceptions are not
    /// compared, and an exception of another type fails the test.
    /// </summary>
    private static string Try(Func<IMessage> read)
    {
        try
        {
            return JsonFormatter.Default.Format(read());
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException)
        {
            return e.GetType().Name;
        }
    }
}

using System.Text;
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class PlayedRecordTest
{
    private static readonly JsonParser _parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    /// <summary>The services' own records are another type, which only they can name.</summary>
    private static readonly Reader _read = typeof(BackendApp).Assembly.GetType("Studio.Backend.PlayedRecordParser")!.GetMethod("Read")!.CreateDelegate<Reader>();

    private delegate IMessage Reader(ReadOnlySpan<byte> json);

    [Theory]
    [InlineData("""{"matchId":"a","local":"en-US","mode":"classic","createdAt":"1700000000","botDifficultyEtid":7,"players":[{"playerId":"5","score":50},{"playerId":"6"}],"turns":[{"playerId":"5","playedAt":"2026-12-23T21:00:00.123Z","score":50,"boards":[{"rows":[{"dice":[1,5,5]},{}]}]}]}""")]
    [InlineData("""{ "match_id": "\u00e4\"", "turns": [{"playerId": 5, "score": "50", "playedAt": "2026-12-23T21:00:00+01:00"}], "players": null, "more": [{}] }""")]
    [InlineData("""{"turns":[{"score":-5}],"players":[{"score":-1}],"turns":[{"score":1e1}]}""")]
    [InlineData("""{"turns":[{"playedAt":"2026-12-23T21:00Z"}]}""")]
    [InlineData("""{"createdAt":"1x"}""")]
    [InlineData("""{"turns":[{"boards":[{"rows":[{"dice":[1,2}]}]}]}""")]
    [InlineData("""{"mode":"classic"} {}""")]
    [InlineData("")]
    public void A_record_reads_as_with_the_parser_for_all_forms(string json)
    {
        Assert.Equal(Try(() => _parser.Parse<MatchGameState>(json)), Try(() => _read(Encoding.UTF8.GetBytes(json))));
    }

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

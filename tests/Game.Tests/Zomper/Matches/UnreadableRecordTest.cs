/*
 * Puts one unusable field at a time into a match record and checks that Match.Parse still delivers
 * turns, dice and players.
 */
namespace Studio.Game.Tests;

/// <summary>The match must survive invalid data from the other player's game.</summary>
public sealed class UnreadableRecordTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The cases cover a malformed date, a number beyond the range of a double, a score that is a
    /// word, and a bad date next to an empty object.
    /// </summary>
    [Theory]
    [InlineData("\"createdAt\":\"+5\"")]
    [InlineData("\"botDifficultyEtid\":1e999")]
    [InlineData("\"players\":[{\"playerId\":\"7\",\"score\":\"many\"}]")]
    [InlineData("\"generatedBotTurns\":[{\"playedAt\":\"yesterday\"}],\"mode\":{}")]
    public void Invalid_fields_in_a_match_record_do_not_prevent_reading_the_rest(string nonsense)
    {
        // In this raw string only double braces insert values; single ones belong to the JSON.
        string record = $$"""{"turns":[{"playerId":"7","score":350,"boards":[{"rows":[{"dice":[1,1,5]}]}]},{"playerId":"{{_game.Player.Id}}","score":200}],{{nonsense}}}""";
        var place = Json.ReadObject("""{"Action":"0","FullUrl":"http://here","BlobName":"blob","ExpiresOn":"2030-01-01T00:00:00Z"}""");
        // The state is passed as a JSON string that itself contains JSON, so it is decoded twice.
        var match = Match.Parse(
            new()
            {
                ["UniqueId"] = "match",
                ["Status"] = "InProgress",
                ["CreatedBy"] = 7L,
                ["Players"] = new List<object?> { 7L, _game.Player.Id },
                ["ReadStorageURL"] = place,
                ["WriteStorageURL"] = place,
                ["ChatRoomConfiguration"] = Json.ReadObject("""{"RoomId":"room","MaxHistory":9,"Signature":"x","RoomType":"Private","Language":"en"}"""),
                ["SerializedGameState"] = Json.Write(record),
            },
            new Dictionary<string, FormatConfiguration> { ["Default"] = new() });
        Assert.Equal([350, 200], match!.DeserializedGameState!.Turns.Select(turn => turn.Score));
        Assert.Equal([1, 1, 5], match.DeserializedGameState.Turns[0].Boards[0].Rows[0].Dice);
        // Both players must be found, even where the record lists only player 7 with an unreadable
        // score.
        Assert.Equal([7, _game.Player.Id], match.DeserializedGameState.Players.Select(player => player.PlayerId).Order());
    }
}

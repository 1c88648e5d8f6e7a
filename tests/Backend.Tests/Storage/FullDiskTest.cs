/*
 * Pushes the backend against its storage limits: low disk space, too much analytics, many matches,
 * and large or numerous saves. Requests come from TestPlayer and TestGame as a game would send
 * them, or from a plain HttpClient where the status code matters. The tests then compare the
 * answers with what Read finds in the database files. Where the exact moment of a cleanup doesn't
 * matter, they accept a range instead of one number.
 */
using System.Net;
using System.Text;
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>Strangers try to store as much as they can.</summary>
public sealed class FullDiskTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("full-disk-").FullName;
    /// <summary>
    /// The client announces a body and gives the server the chance to refuse before it is sent,
    /// which matters for the large uploads here.
    /// </summary>
    private readonly HttpClient _client = new() { DefaultRequestHeaders = { ExpectContinue = true } };
    /// <summary>
    /// Numbers the reports of a test, so each has its own batch id and its event names tell their
    /// age.
    /// </summary>
    private int _batches;

    public void Dispose()
    {
        _client.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task Saves_and_turns_are_still_accepted_when_disk_space_runs_low()
    {
        // Ana's account has to exist before space runs low, because the second start refuses new
        // accounts, as Ben finds out.
        var first = await BackendApp.Start(_folder);
        string device = Directory.CreateDirectory(Path.Combine(_folder, "device")).FullName;
        (await TestPlayer.Enter(first.Address, dataFolder: device)).Dispose();
        await first.DisposeAsync();
        // A reserve of a billion megabytes exceeds the free space of any normal disk, so space
        // counts as low from the start.
        await using var services = await BackendApp.Start(_folder, settings: ["--ReservedMegabytes=1000000000", "--InMemoryIfNeeded=false"]);
        using var ana = await TestPlayer.Enter(services.Address, dataFolder: device);
        using var ben = new TestGame(services.Address);
        Assert.Equal(UserAccountErrorCodes.TooManyAccounts, (await ben.Identify()).ErrorCode);
        var saves = await ana.Game.OpenSaves();

        Assert.True(await ana.Game.Do(() => saves.Save(TestGame.Blob, new byte[100_000])));
        var match = await ana.Start(await ana.AskForMatch("Match/FindMatch", ("IsBotMatch", true)));
        Assert.True((await ana.Play(match, 100)).Successful);

        // Games create an archive at each start, and send reports again later.
        Assert.False(await ana.Game.Do(() => saves.Archive(TestGame.Blob, [1])));
        Assert.Equal(HttpStatusCode.ServiceUnavailable, await Report(services, 10));
        string log = (await ana.Game.Do(() => ana.Game.Storage.GetSignedUrl(new(SignedUrlAction.Post, "LogFile", "1"))))!.FullUrl;
        Assert.Equal(HttpStatusCode.TooManyRequests, (await _client.PutAsync(log, new ByteArrayContent([1]))).StatusCode);
        // The trace is answered like a stored one, but no file may be written for it.
        Assert.Equal(HttpStatusCode.NoContent, (await _client.PostAsync(services.Address + "/Trace", new StringContent("{}"))).StatusCode);
        Assert.False(File.Exists(Path.Combine(_folder, "trace.jsonl")));
    }

    [Fact]
    public async Task Reports_are_limited_in_size_and_the_oldest_analytics_are_deleted_first()
    {
        await using (var services = await BackendApp.Start(_folder, settings: ["--AnalyticsMegabytes=2"]))
        {
            for (int i = 0; i < 10; i++)
            {
                // Each report has 61 events of 15,000 characters, about 0.9 MB. Ten of them make
                // about 9 MB against a limit of 2 MB, so most must be deleted again.
                Assert.Equal(HttpStatusCode.NoContent, await Report(services, 60 * 15_000));
            }

            // Refused requests aren't even read.
            HttpStatusCode status;
            int taken = 0;
            // A bare JSON string is answered with BadRequest but still counts, until
            // TooManyRequests ends the loop. At 4 MB each, 20 to 40 requests mean 80 to 160 MB.
            while ((status = (await _client.PostAsync(services.Address + "/Trace", new StringContent($"\"{new string('x', 4_000_000)}\""))).StatusCode) == HttpStatusCode.BadRequest)
            {
                taken++;
            }

            Assert.Equal(HttpStatusCode.TooManyRequests, status);
            Assert.InRange(taken, 20, 40);
        }

        // Measured after the services have ended. The file may exceed the 2 MB setting, but must
        // stay below 4 MB.
        Assert.InRange(new FileInfo(Path.Combine(_folder, "analytics.db")).Length, 1, 4_000_000);
        // The names 0 to 9 have one digit, so their text order is also their order of age. The
        // newest report must be there, and the oldest one left must be 6, 7 or 8.
        Assert.Matches("[678] 9", Read("analytics.db", "SELECT MIN(name) || ' ' || MAX(name) FROM events"));
    }

    [Fact]
    public async Task Conceded_matches_do_not_pile_up_in_the_database()
    {
        await using var services = await BackendApp.Start(_folder);
        using var ana = await TestPlayer.Enter(services.Address);
        for (int i = 0; i < 160; i++)
        {
            var match = await ana.AskForMatch("Match/FindMatch", ("IsBotMatch", true));
            await ana.Ask("Match/ConcedeMatch", ("MatchId", match["UniqueId"]));
        }

        // The 100 matches that the player still sees must be kept, while at least nine of the 160
        // records must already be deleted.
        Assert.InRange(int.Parse(Read("services.db", "SELECT COUNT(*) FROM match_records")), 100, 151);
        // The loop alone sends 320 requests, so their stored answers must be removed along the
        // way.
        Assert.InRange(int.Parse(Read("services.db", "SELECT COUNT(*) FROM first_answers")), 1, 50);
        var shown = await ana.Refresh();
        Assert.Equal(100, shown.Count);
        await ana.Ask("Match/ClearRecentMatches", ("MatchIds", shown.Keys));
        Assert.InRange(int.Parse(Read("services.db", "SELECT COUNT(*) FROM match_records")), 0, 101);
    }

    [Fact]
    public async Task Saves_and_archives_are_limited_per_account_and_reduced_for_inactive_players()
    {
        var time = new TestTime();
        await using var services = await BackendApp.Start(_folder, time: time);
        using var ana = await TestPlayer.Enter(services.Address);
        var saves = await ana.Game.OpenSaves();
        Assert.True(await ana.Game.Do(() => saves.Save(TestGame.Blob, [1])));
        for (int i = 20; i < 30; i++)
        {
            // Ten saves and ten archives arrive in turn, in addition to the save above. Uploads
            // over the limit still succeed, so older entries have to make room.
            foreach (string name in new[] { $"PlayerState-{i}", $"PlayerState-11-Archive-2027-1-{i}" })
            {
                string save = (await ana.Game.Do(() => ana.Game.Storage.GetSignedUrl(new(SignedUrlAction.Post, "GameSave", name))))!.FullUrl;
                (await _client.PutAsync(save, new ByteArrayContent([1]))).EnsureSuccessStatusCode();
            }
        }

        Assert.Equal("3", Read("services.db", "SELECT COUNT(*) FROM blobs WHERE id NOT LIKE '%Archive%'"));
        Assert.Equal("7", Read("services.db", "SELECT COUNT(*) FROM blobs WHERE id LIKE '%Archive%'"));
        time.Ahead += TimeSpan.FromDays(31);
        // The cleanup runs in the background, so this waits up to about ten seconds for three
        // saves and one archive to remain.
        for (int i = 0; i < 100 && Read("services.db", "SELECT COUNT(*) FROM blobs") != "4"; i++)
        {
            await Task.Delay(100);
        }

        // Only one id may come back, and it must be that of the archive uploaded last.
        Assert.Equal("PlayerState-11-Archive-2027-1-29", Read("services.db", "SELECT group_concat(id) FROM blobs WHERE id LIKE '%Archive%'"));
    }

    [Fact]
    public async Task Save_uploads_are_limited_per_player_and_per_network_address()
    {
        await using var services = await BackendApp.Start(_folder, settings: [FromAddress.KnownProxy]);
        var codes = new List<HttpStatusCode>();
        for (int player = 0; player < 4; player++)
        {
            using var game = await TestPlayer.Enter(services.Address);
            await game.Game.OpenSaves();
            for (int i = 0; i < 5; i++)
            {
                // The five uploads use the names 0, 1, 2, 0, 1, so the last two would replace
                // files and not add any.
                codes.Add(await Save(game, $"PlayerState-{i % 3}", 15_000_000));
            }
        }

        // Each player writes 64 MB at once, of which three files are kept, until all of them together store too much.
        Assert.Equal([4, 4, 3, 0], codes.Chunk(5).Select(player => player.Count(code => code == HttpStatusCode.NoContent)));
        // A player from another address can still save, so the limit reached above doesn't block
        // everyone.
        using var ana = await TestPlayer.Enter(services.Address, connection: new FromAddress("203.0.113.7"));
        await ana.Game.OpenSaves();
        Assert.Equal(HttpStatusCode.NoContent, await Save(ana, TestGame.Blob, 300_000));

        async Task<HttpStatusCode> Save(TestPlayer player, string id, int length)
        {
            string address = (await player.Game.Do(() => player.Game.Storage.GetSignedUrl(new(SignedUrlAction.Post, "GameSave", id))))!.FullUrl;
            return (await _client.PutAsync(address, new ByteArrayContent(new byte[length]))).StatusCode;
        }
    }

    [Fact]
    public async Task The_total_size_of_match_records_is_limited_per_player()
    {
        await using var services = await BackendApp.Start(_folder);
        using var ana = await TestPlayer.Enter(services.Address);
        for (int i = 0; i < 60; i++)
        {
            var match = await ana.AskForMatch("Match/FindMatch", ("IsBotMatch", true));
            // With two dollar signs, single braces are part of the JSON and double braces insert
            // values. Each record has a little over 90,000 characters, so 60 of them would come to
            // about 5.4 million.
            string record = $$"""{"matchId":"{{match["UniqueId"]}}","mode":"classic","more":"{{new string('x', 90_000)}}"}""";
            Assert.True((await ana.Ask("Match/StartMatch", ("MatchId", match["UniqueId"]), ("SerializedGameState", Json.Write(record)))).Successful);
            await ana.Ask("Match/ConcedeMatch", ("MatchId", match["UniqueId"]));
        }

        // Far fewer than the 100 matches shown for small records, so here the size decides and not
        // the number.
        Assert.InRange((await ana.Refresh()).Count, 20, 25);
        Assert.InRange(int.Parse(Read("services.db", "SELECT SUM(length(state)) FROM match_records")), 1_000_000, 3_500_000);
    }

    [Fact]
    public async Task Extending_a_match_does_not_store_another_copy_of_its_record()
    {
        await using var services = await BackendApp.Start(_folder);
        using var ana = await TestPlayer.Enter(services.Address, connection: new LostAnswers());
        var match = await ana.Start(await ana.AskForMatch("Match/FindMatch"));
        var record = TestPlayer.ReadRecord(match);
        match = (await ana.Send(match, TestPlayer.AddTurn(record, 4000, ana.Id))).RawResponse.SafeGetDict("NewMatch")!;
        // TOTAL gives 0 for an empty table, where SUM would give NULL, so the text can be parsed
        // either way.
        string before = Read("services.db", "SELECT TOTAL(length(answer)) FROM first_answers");
        for (int i = 0; i < 3; i++)
        {
            // The first response is lost.
            var longer = await ana.AskForMatch("Match/ExtendMatch", ("MatchId", match["UniqueId"]), ("ExtendBy", 60));
            Assert.Equal(match["SerializedGameState"], longer["SerializedGameState"]);
            // The repeated request must not extend the match twice: the values are 259,260, then
            // 259,320, then 259,380.
            Assert.Equal(259_200 + 60 * (i + 1), longer.SafeGetDict("FormatRules")!.SafeGetLong("ExpirySeconds"));
        }

        // Three extensions together may add at most 100 characters, too few for even one more
        // answer that includes the record.
        Assert.InRange(double.Parse(Read("services.db", "SELECT TOTAL(length(answer)) FROM first_answers")) - double.Parse(before), 0, 100);
    }

    /// <summary>Reports an event with properties of the given total length.</summary>
    private async Task<HttpStatusCode> Report(RunningBackend services, int length)
    {
        // A length of 10 gives one event with 10 characters; 900,000 gives 1 + 60 events with
        // 15,000 each. The query runs only when it is serialized below, so the counter must not be
        // raised before that.
        var events = Enumerable.Range(0, 1 + (length / 15_000)).Select(_ => new { Name = $"{_batches}", Properties = new { x = new string('x', Math.Min(length, 15_000)) } });
        string batch = System.Text.Json.JsonSerializer.Serialize(new { Provider = "Firebase", BatchId = $"{_batches}", Events = events });
        _batches++;
        return (await _client.PostAsync(services.Address + "/Analytics?Action=Events", new StringContent(batch, Encoding.UTF8, "application/json"))).StatusCode;
    }

    /// <summary>
    /// Reads one value from a database in the test's folder, also while the services are running.
    /// The invariant culture keeps the text of numbers independent of the machine's settings.
    /// </summary>
    private string Read(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(_folder, file)};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        return Convert.ToString(command.ExecuteScalar(), System.Globalization.CultureInfo.InvariantCulture)!;
    }
}

/*
 * Tests the analytics service from the outside: reports go in over HTTP, and results are read
 * straight from the backend's SQLite file. Report builds and posts a request body as a game would
 * send it, Event builds one entry for it, and Ask runs SQL and returns each row as one line of
 * text. WaitFor repeats a query until changes that happen in the background have arrived. Each
 * test has its own backend, because xUnit creates a new instance of the class for each test, so
 * table contents and the shifted clock don't carry over.
 */
using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;

namespace Studio.Backend.Tests;

public sealed partial class AnalyticsTest : IAsyncLifetime
{
    /// <summary>
    /// In milliseconds, like the Unix times of the events.
    /// </summary>
    private const long Minute = 60_000;
    private readonly TestBackend _backend = new();
    private readonly HttpClient _client = new();
    /// <summary>
    /// Numbers the requests, so that no two of a test have the same URL.
    /// </summary>
    private int _requests;

    public Task InitializeAsync() => _backend.InitializeAsync();

    public Task DisposeAsync()
    {
        _client.Dispose();
        return _backend.DisposeAsync();
    }

    /// <summary>
    /// Two players start to play, and one of them gives up. The queries in the handbook show where, how much the other one has spent, and what has
    /// crashed.
    /// </summary>
    [Fact]
    public async Task The_analytics_queries_in_the_handbook_show_onboarding_revenue_and_crashes()
    {
        using var ana = new TestGame(_backend.Address);
        using var ben = new TestGame(_backend.Address);
        foreach (var game in new[] { ana, ben })
        {
            // Nobody has signed in yet. The device's clock is a year ahead, and it was offline for five minutes.
            Assert.Equal(HttpStatusCode.NoContent, await Report(game, "Events", isKnown: false, ("Provider", "Firebase"), ("SentOn", Now + 6 * Minute), ("Events", new[]
            {
                Event("install", Now), Event("load_complete", Now + Minute), Event("game_started", Now + Minute),
            })));
            await game.Identify();
            await game.EnterSocial();
        }

        // Kept in a variable so that each repetition has the same BatchId and content.
        var played = new (string, object?)[]
        {
            ("Provider", "Firebase"), ("BatchId", "first"), ("SentOn", Now + 6 * Minute), ("Properties", new { gems_balance = 105, xp_level = "1" }),
            ("Events", new[] { Event("turn_finished", Now + 2 * Minute), Event("game_finished", Now + 5 * Minute, new { score = 5100 }) }),
        };
        for (int i = 0; i < 3; i++)
        {
            // The response is lost, so the game sends the batch again.
            Assert.Equal(HttpStatusCode.NoContent, await Report(ana, "Events", isKnown: true, played));
        }

        // This has the same BatchId but another provider, and an earlier time for game_finished.
        // The first query must still show minute 5 for that event.
        await Report(ana, "Events", isKnown: true, ("Provider", "Amplitude"), ("BatchId", "first"), ("Events", new[] { Event("game_finished", Now) }));
        // Properties are merged, not replaced: gems_balance changes from 105 to 90, while xp_level
        // stays "1" although it is missing here. A batch without events is enough for that.
        await Report(ana, "Events", isKnown: true, ("Provider", "Firebase"), ("BatchId", "second"), ("Properties", new { gems_balance = 90 }), ("Events", Array.Empty<object>()));
        await Report(ben, "Events", isKnown: true, ("Provider", "BugSnag"), ("BatchId", "a"), ("Events", new[] { Event("crash", Now, new { Error = "The dice are gone", Stage = "release" }) }));
        await Report(
            ana, "StatsBatch", isKnown: true, ("DAU", new { }), ("Install", new { }), ("AdImpressions", new[] { new { AdType = "rv", Source = "turn" } }),
            ("IAPLogs", new[] { new { Package = "gems", MSRPPennies = 1999 } }), ("SubscriptionLogs", new[] { new { Package = "premium", MSRPPennies = 299, FreeDays = 3, DurationDays = 7 } }));
        // These reports have no BatchId, so two identical ones both count: 0.25 + 0.25 = 0.5.
        await Report(ana, "AdImpressionMax", isKnown: true, ("Revenue", 0.25), ("Source", "REWARDED"));
        await Report(ana, "AdImpressionMax", isKnown: true, ("Revenue", 0.25), ("Source", "REWARDED"));

        // The queries are taken from the handbook itself, so that the test fails if the
        // documentation no longer fits the tables. The order of the SQL blocks in the handbook
        // matters, since they are used by index.
        var queries = Queries().Matches(File.ReadAllText(Path.Combine(AuthoredFiles.Repository, "docs", "services.md"))).Select(match => match.Groups[1].Value).ToList();
        Assert.Equal(3, queries.Count);
        // Each row has the event, the number of players, their percentage and the minutes since
        // the install. Only Ana finished a turn, so 1 of 2 players is 50 percent, at minute 2.
        Assert.Equal(
            ["install|2|100|0", "load_complete|2|100|1", "game_started|2|100|1", "turn_finished|1|50|2", "game_finished|1|50|5"], Ask(queries[0]));
        // The date is the backend's, although the devices are a year ahead. The 1999 pennies
        // appear as 19.99, the subscription with free days adds 0, and the ads add 0.5, which
        // makes 20.49.
        Assert.Equal([$"{_backend.Time.GetUtcNow():yyyy-MM-dd}|2|2|19.99|0|0.5|20.49"], Ask(queries[1]));
        Assert.Equal(["The dice are gone|1.0.0|1|1"], Ask(queries[2]));
        Assert.Equal(["{\"gems_balance\":90,\"xp_level\":\"1\"}"], Ask($"SELECT properties FROM players WHERE player_id = {ana.Social.Profiles.Me!.PlayerId}"));

        // A player's analytics are deleted with the account, and all others after three months.
        await ana.Do(ana.Accounts.DeleteUserAccount);
        // Only Ben's events are left.
        await WaitFor("SELECT COUNT(DISTINCT player_id) FROM events", "1");
        // Three consecutive months have at most 92 days.
        _backend.Time.Ahead += TimeSpan.FromDays(92);
        await WaitFor("SELECT COUNT(*) FROM events", "0");
        // The daily totals outlast both the deleted account and the expired events, so the revenue
        // is still there.
        Assert.EndsWith("|20.49", Assert.Single(Ask(queries[1])), StringComparison.Ordinal);
    }

    [Fact]
    public async Task Missing_daily_totals_are_rebuilt_from_stored_events()
    {
        const string Days = "SELECT * FROM days";
        using (var ana = new TestGame(_backend.Address))
        {
            await ana.Identify();
            await Report(ana, "Events", isKnown: true, ("Provider", "Firebase"), ("Events", new[] { Event("install", Now) }));
            await Report(ana, "StatsBatch", isKnown: true, ("IAPLogs", new[] { new { Package = "gems", MSRPPennies = 1999 } }));
        }

        // Remembers the row of totals, to compare it with the rebuilt one.
        var known = Ask(Days);
        Assert.Contains("|1|1|19.99|", Assert.Single(known), StringComparison.Ordinal);
        // Removes the table and resets the schema version that SQLite stores in the file, so that
        // the backend has to create the totals again from the events.
        await _backend.Restart(() => Ask("DROP TABLE days; PRAGMA user_version = 0"));
        using var ben = new TestGame(_backend.Address);
        await Report(ben, "Events", isKnown: false, ("Provider", "Firebase"), ("Events", new[] { Event("fps", Now) }));
        // Ben's report has no session and must not change the totals, so the whole row has to be
        // the same as before.
        Assert.Equal(known, Ask(Days));
    }

    [Fact]
    public async Task Invalid_analytics_get_status_400_and_excess_ones_get_429()
    {
        using var game = new TestGame(_backend.Address);
        Assert.Equal(HttpStatusCode.BadRequest, await Report(game, "Dance", isKnown: false));
        // The event has a time but no name.
        Assert.Equal(HttpStatusCode.BadRequest, await Report(game, "Events", isKnown: false, ("Provider", "Firebase"), ("Events", new[] { new { On = 1 } })));
        var many = Enumerable.Range(0, 500).Select(_ => Event("fps", 0)).ToArray();
        HttpStatusCode status;
        int taken = 0;
        // Each batch gets a new BatchId, so that none is taken for a repetition. The loop ends at
        // the first status other than 204, and the assertion then checks that it is 429.
        while ((status = await Report(game, "Events", isKnown: false, ("Provider", "Firebase"), ("BatchId", $"{taken}"), ("Events", many))) == HttpStatusCode.NoContent)
        {
            taken++;
        }

        // 39 batches of 500 events are accepted, 19,500 in total, and the next one is refused.
        Assert.Equal((39, HttpStatusCode.TooManyRequests), (taken, status));
    }

    [Fact]
    public async Task The_analytics_properties_of_a_player_are_limited_in_size()
    {
        using var game = new TestGame(_backend.Address);
        await game.Identify();
        // Five values of 5000 characters exceed the limit of 16384 together, but each one fits
        // alone. Every report is accepted, and the last property must survive, so older ones have
        // to make room.
        for (int i = 0; i < 5; i++)
        {
            var properties = new Dictionary<string, string> { [$"invented_{i}"] = new('x', 5000) };
            Assert.Equal(HttpStatusCode.NoContent, await Report(game, "Events", isKnown: true, ("Provider", "Firebase"), ("Properties", properties), ("Events", Array.Empty<object>())));
        }

        Assert.Equal(["1"], Ask("SELECT length(properties) < 16384 AND json_extract(properties, '$.invented_4') IS NOT NULL FROM players"));
    }

    /// <summary>The current time on a device whose clock is a year ahead.</summary>
    private static long Now { get; } = DateTimeOffset.UtcNow.AddYears(1).ToUnixTimeMilliseconds();

    private static Dictionary<string, object?> Event(string name, long on, object? properties = null) => new() { ["Name"] = name, ["On"] = on, ["Properties"] = properties };

    /// <summary>
    /// Posts one report and returns only the status. With isKnown, the body has the session tokens,
    /// so the game must have identified itself before; otherwise, the report is anonymous.
    /// </summary>
    private async Task<HttpStatusCode> Report(TestGame game, string action, bool isKnown, params (string Key, object? Value)[] members)
    {
        // The last part of the data folder's path serves as the device ID, which tells the games
        // of a test apart.
        var body = new Dictionary<string, object?> { ["AppId"] = 107, ["DeviceId"] = game.DataFolder.Split('/')[^1], ["Platform"] = "Linux", ["AppVersion"] = "1.0.0" };
        if (isKnown)
        {
            (body["GameSessionToken"], body["UserSessionToken"]) = (game.Accounts.GameSessionToken, game.Accounts.UserSessionToken);
        }

        foreach (var (key, value) in members)
        {
            // Members are written last, so a test can also replace one of the standard values.
            body[key] = value;
        }

        using var content = new StringContent(System.Text.Json.JsonSerializer.Serialize(body), Encoding.UTF8, "application/json");
        return (await _client.PostAsync($"{_backend.Address}/Analytics?Action={action}&__cb={_requests++}", content)).StatusCode;
    }

    /// <summary>
    /// Asks up to 100 times, with pauses of 100 ms, so for about ten seconds. The query must return
    /// at least one row. The last assertion reports the actual value if the expected one never
    /// came.
    /// </summary>
    private async Task WaitFor(string sql, string expected)
    {
        for (int i = 0; i < 100 && Ask(sql)[0] != expected; i++)
        {
            await Task.Delay(100);
        }

        Assert.Equal([expected], Ask(sql));
    }

    /// <summary>
    /// Returns one line per row, with the columns separated by "|" and NULL as empty text. The
    /// invariant culture keeps 19.99 the same on machines with a decimal comma.
    /// </summary>
    private List<string> Ask(string sql)
    {
        // Without pooling, the file is really closed after each query and isn't kept open while
        // the backend restarts.
        using var connection = new SqliteConnection($"Data Source={Path.Combine(_backend.DataFolder, "analytics.db")};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        using var reader = command.ExecuteReader();
        var lines = new List<string>();
        while (reader.Read())
        {
            lines.Add(string.Join('|', Enumerable.Range(0, reader.FieldCount).Select(i => Convert.ToString(reader[i], System.Globalization.CultureInfo.InvariantCulture))));
        }

        return lines;
    }

    /// <summary>
    /// Singleline lets the dot match line breaks, and the lazy group ends at the first closing
    /// fence, so each SQL block becomes its own match.
    /// </summary>
    [GeneratedRegex("```sql\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Queries();
}

/*
 * Runs the backend on a temporary folder and checks which bulk actions from one network or by
 * strangers are refused, and which use by a group still works. xUnit creates a new instance for
 * each test, so InitializeAsync gives every test its own services, database and clock, and
 * DisposeAsync removes them. Join and the local SignIn helpers build request bodies for Post,
 * which returns the ErrorCode of the answer, where 0 means success. FromAddress sets the address a
 * request comes from, and Run writes rows straight into the database where a test needs many at
 * once.
 */
using System.Globalization;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>One person creates many accounts. Families and schools, which look similar, must not be affected.</summary>
public sealed class ManyAccountsTest : IAsyncLifetime
{
    private const int TooManyAccounts = 1121;
    private readonly string _folder = Directory.CreateTempSubdirectory("many-").FullName;
    private readonly TestTime _time = new();
    /// <summary>
    /// Set by InitializeAsync, which xUnit awaits before the test. A restart within a test replaces
    /// it, so its address must be read again for each request.
    /// </summary>
    private RunningBackend _services = null!;

    /// <summary>
    /// Also serves as the restart within a test: the same folder and clock are passed again, so
    /// stored data and the shifted time carry over. CLASS can be used by 30 players, exactly the
    /// size of the class below.
    /// </summary>
    public async Task InitializeAsync() => _services = await BackendApp.Start(_folder, settings: [FromAddress.KnownProxy, "--PromoCodes:CLASS:Contents=GRATIS", "--PromoCodes:CLASS:Players=30"], time: _time);

    public async Task DisposeAsync()
    {
        // The services must stop first, because their database lies in the folder that is deleted
        // next.
        await _services.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task One_household_can_create_a_hundred_accounts_at_once_across_all_its_addresses()
    {
        var codes = new List<int>();
        for (int i = 0; i < 101; i++)
        {
            if (i == 60)
            {
                // A restart of the services doesn't reset the limit.
                await _services.DisposeAsync();
                // Post reads the address from _services on each call, so the remaining 41 requests
                // reach the new instance.
                await InitializeAsync();
            }

            // The fourth group changes with each request while the first three stay the same, for
            // example 2001:db8:1:3c::3c for i = 60. A count per address or per /64 network would
            // miss that they belong together.
            codes.Add(await Join($"2001:db8:1:{i % 200:x}::{i:x}"));
        }

        // 100 successes out of 101, together with a refusal at the end, prove that the last
        // request is the one refused.
        Assert.Equal((100, TooManyAccounts), (codes.Count(code => code == 0), codes[^1]));
        Assert.Equal(0, await Join("2001:db8:2::1"));
        Assert.Equal(0, await Join("203.0.113.7"));
        // After 61 seconds there is room for one more account, not for another hundred. Tuple
        // elements are evaluated from left to right, so the first request succeeds and the second
        // is refused.
        _time.Ahead += TimeSpan.FromSeconds(61);
        Assert.Equal((0, TooManyAccounts), (await Join("2001:db8:1::1"), await Join("2001:db8:1::1")));
    }

    [Fact]
    public async Task A_class_of_thirty_can_join_a_team_and_use_a_promo_code_without_hitting_a_limit()
    {
        using var teacher = await TestPlayer.Enter(_services.Address);
        // Without FromAddress, the 60 promo code requests of the class share one client and one
        // address.
        using var client = new HttpClient();
        var team = (await teacher.Ask("Team/Create", ("TeamName", "Class 7b"), ("Emblem", "owl"))).RawResponse.SafeGetDict("NewTeam")!;
        for (int i = 0; i < 30; i++)
        {
            using var pupil = await TestPlayer.Enter(_services.Address);
            // Each pupil mistypes the code before getting it right, so 30 wrong codes must not
            // block the others. The last pupil takes the 30th and final use of CLASS.
            foreach (var (code, answer) in new[] { ("CLAS", PromoErrorCodes.UnknownPromoCode), ("CLASS", 0) })
            {
                Assert.Equal(answer, await Post(
                    client, "PromoCode", new Dictionary<string, object?>
                    {
                        ["GameSessionToken"] = pupil.Game.Accounts.GameSessionToken,
                        ["UserSessionToken"] = pupil.Game.Accounts.UserSessionToken,
                        ["PromoCode"] = code,
                    },
                    "PromoCodes"));
            }

            Assert.Equal(0, (await pupil.Ask("Team/Join", ("TeamId", team["TeamId"]))).ErrorCode);
            // The teacher ends up with 30 running matches, so a lower cap on challenges to one
            // player would show here.
            Assert.Equal("InProgress", (await pupil.Challenge(teacher.Id))["Status"]);
        }
    }

    [Fact]
    public async Task Wrong_passwords_from_other_households_do_not_lock_the_owner_out()
    {
        using var ana = await TestPlayer.Enter(_services.Address);
        await ana.Game.Do(() => ana.Game.Accounts.AttachEmail("ana@example.com", "correct horse"));
        await Guess("2001:db8:1");
        Assert.Equal(0, await SignIn("203.0.113.7", "correct horse"));

        // Guesses from several homes lock the account for new devices, but not for those that have opened it before.
        await Guess("2001:db8:2");
        await Guess("2001:db8:3");
        // After 360 failures from three networks, even the right password is refused at an address
        // where it worked before.
        Assert.NotEqual(0, await SignIn("203.0.113.7", "correct horse"));
        Assert.Equal(0, (await ana.Game.Do(() => ana.Game.Accounts.LoginToUserAccount("ana@example.com", "correct horse"))).ErrorCode);

        async Task Guess(string network)
        {
            for (int i = 0; i < 120; i++)
            {
                // Spreads the guesses over 12 values of the fourth group, 000 to b00, with ten
                // guesses each, so they add up per household and not per address.
                Assert.NotEqual(0, await SignIn($"{network}:{i % 12:x}00::1", "wrong"));
            }
        }

        async Task<int> SignIn(string address, string password)
        {
            using var client = new HttpClient(new FromAddress(address));
            return await Post(client, "Login", new { appId = GameConstants.AppId, credentials = new { credentialType = 2, credentialKey = "ana@example.com", credentialValue = password } });
        }
    }

    [Fact]
    public async Task Failed_requests_do_not_use_up_the_limits_of_a_shared_address()
    {
        const string home = "203.0.113.7";
        using var ana = await TestPlayer.Enter(_services.Address);
        await ana.Game.Do(() => ana.Game.Accounts.AttachEmail("ana@example.com", "correct horse"));
        using var client = new HttpClient(new FromAddress(home));
        // A household may create 100 accounts, so 110 failed attempts would leave no room for the
        // 100 that follow if failures were counted.
        for (int i = 0; i < 110; i++)
        {
            // The first credential is new but the second belongs to Ana, so the request as a whole
            // must fail. The array is of type object because the two anonymous types differ.
            object[] taken = [new { credentialType = 1, credentialKey = Guid.NewGuid().ToString() }, new { credentialType = 2, credentialKey = "ana@example.com", credentialValue = "x" }];
            Assert.NotEqual(0, await Post(client, "CreateAccount", new { appId = GameConstants.AppId, credentials = taken }));
            Assert.NotEqual(0, await SignIn($"nobody{i}@example.com"));
        }

        Assert.Equal(0, await SignIn("ana@example.com"));
        for (int i = 0; i < 100; i++)
        {
            Assert.Equal(0, await Join(home));
        }

        Task<int> SignIn(string email) => Post(
            client, "Login", new { appId = GameConstants.AppId, credentials = new { credentialType = 2, credentialKey = email, credentialValue = "correct horse" } });
    }

    [Fact]
    public async Task Refreshing_an_account_for_another_app_is_refused()
    {
        using var ana = await TestPlayer.Enter(_services.Address);
        using var client = new HttpClient();
        // The same session token works for its own app and is refused for the other, so the app id
        // alone decides.
        foreach (var (app, code) in new[] { (GameConstants.AppId, 0), (4711, 1002) })
        {
            Assert.Equal(code, await Post(client, "RefreshAccount", new { sessionToken = ana.Game.Accounts.UserSessionToken, appId = app }));
        }
    }

    [Fact]
    public async Task Strangers_cannot_displace_followers_or_flood_a_player_with_notifications()
    {
        using var ana = await TestPlayer.Enter(_services.Address);
        using var friend = await TestPlayer.Enter(_services.Address);
        await ana.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "ana" }));
        await ana.Ask("UpdateFollowing", ("FollowingPid", friend.Id), ("IsFollowing", true));
        await friend.Ask("UpdateFollowing", ("FollowingPid", ana.Id), ("IsFollowing", true));
        // Adds 200 followers with the ids 900000 to 900199; LIMIT ends the recursion.
        Run("WITH ids (id) AS (SELECT 900000 UNION ALL SELECT id + 1 FROM ids LIMIT 200) INSERT INTO follows SELECT id, $player FROM ids", ana.Id);
        using var mate = await TestPlayer.Enter(_services.Address);
        var match = (await mate.Play(await mate.Challenge(ana.Id), 100)).RawResponse.SafeGetDict("NewMatch")!;
        await ana.Play(match, 9000);
        await mate.Ask("UpdateFollowing", ("FollowingPid", ana.Id), ("IsFollowing", true));
        var followers = (await ana.Ask("Init")).RawResponse.SafeGetDict("CurrentPlayer")!.SafeGetPidList("FollowerPlayerIds")!;
        // The list is cut to 100 although 202 players follow Ana. The follower she follows back
        // comes first, then the one she has played against, even though mate was the last to
        // follow.
        Assert.Equal((friend.Id, mate.Id, 100), (followers[0], followers[1], followers.Count));

        for (int i = 0; i < 8; i++)
        {
            using var stranger = await TestPlayer.Enter(_services.Address);
            // Eight strangers follow and unfollow five times each, asking for 40 notifications in
            // all.
            for (int ring = 0; ring < 5; ring++)
            {
                await stranger.Ask("UpdateFollowing", ("FollowingPid", ana.Id), ("IsFollowing", true), ("SendPushNotif", true));
                await stranger.Ask("UpdateFollowing", ("FollowingPid", ana.Id), ("IsFollowing", false));
            }
        }

        await friend.Play(await friend.Challenge(ana.Id), 100);
        string[] rings = [];
        // Notifications reach the file some time after the request, so this looks every 20 ms, for
        // about ten seconds at most. Until the file exists, the list stays empty.
        for (int i = 0; i < 500 && !rings.Any(ring => ring.Contains("challenge", StringComparison.Ordinal)); i++)
        {
            await Task.Delay(20);
            rings = File.Exists(Path.Combine(_folder, "notifications.jsonl")) ? await File.ReadAllLinesAsync(Path.Combine(_folder, "notifications.jsonl")) : [];
        }

        // This total includes the notifications that others caused and is still below the 40 that
        // the strangers asked for.
        Assert.Equal(31, rings.Length);
    }

    [Fact]
    public async Task A_player_cannot_invite_all_waiting_players_at_once()
    {
        using var ana = await TestPlayer.Enter(_services.Address);
        // Puts 60 players in the queue. $player * 0 is 0 for whichever id is bound, so they share
        // the same queued_on.
        Run("WITH ids (id) AS (SELECT 900000 UNION ALL SELECT id + 1 FROM ids LIMIT 60) INSERT INTO match_players (player_id, record, queued_on) SELECT id, x'', $player * 0 FROM ids", ana.Id);
        int invited = 0;
        for (int i = 0; i < 3; i++)
        {
            invited += (await ana.Ask("Match/SendInvitations", ("BatchSize", 20))).RawResponse.SafeGetList("SentInvitations")!.Count;
        }

        // Three batches of 20 would empty the queue. A sum of 20 shows that the limit spans
        // several requests and not just one batch.
        Assert.Equal(20, invited);
    }

    /// <summary>
    /// The random key makes each call ask for a new account instead of meeting an existing one.
    /// </summary>
    private async Task<int> Join(string address)
    {
        using var client = new HttpClient(new FromAddress(address));
        return await Post(client, "CreateAccount", new { appId = GameConstants.AppId, credentials = new[] { new { credentialType = 1, credentialKey = Guid.NewGuid().ToString() } } });
    }

    /// <summary>
    /// The HTTP status isn't examined. An answer without a JSON ErrorCode ends the test with an
    /// exception.
    /// </summary>
    private async Task<int> Post(HttpClient client, string action, object body, string service = "Identity")
    {
        using var answer = await client.PostAsJsonAsync($"{_services.Address}/{service}?Action={action}", body);
        return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["ErrorCode"]!.GetValue<int>();
    }

    private void Run(string sql, long player)
    {
        // Pooling=False closes the file when the connection is disposed. A pooled connection could
        // still hold it open when DisposeAsync deletes the folder.
        using var connection = new SqliteConnection(string.Create(CultureInfo.InvariantCulture, $"Data Source={Path.Combine(_folder, "services.db")};Pooling=False"));
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Parameters.AddWithValue("$player", player);
        command.ExecuteNonQuery();
    }
}

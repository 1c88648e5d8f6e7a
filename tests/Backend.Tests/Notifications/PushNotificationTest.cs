/*
 * Tests when push notifications are registered, sent, limited and held back overnight. Tests that
 * don't disturb others share the fixture's backend; the night tests start their own, because they
 * move its clock by hours or days through Time.Ahead. Sent notifications are read back as lines
 * from the backend, or received by a local listener that plays the gateway. The night tests first
 * register a device, then call BeginNight to set the player's time zone, and only then move the
 * clock, since the zone is worked out from the current time.
 */
using System.Net;
using System.Net.Sockets;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class PushNotificationTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_push_notification_token_is_registered_only_after_the_player_agrees()
    {
        foreach (bool isAllowed in new[] { true, false })
        {
            var phone = new Phone("token " + isAllowed, isAllowed);
            using var game = new TestGame(backend.Address);
            game.App.Messaging = phone;
            await game.Identify();
            await game.EnterSocial();
            var notifications = game.Social.PushNotifications;
            Assert.Equal((false, 0), (notifications.HasGrantedPerms, phone.Questions));
            // Asks twice to show the difference: after consent the second prompt asks nothing, so
            // Questions stays 1, while after a refusal the player is asked again and it reaches 2.
            for (int i = 0; i < 2; i++)
            {
                Assert.Equal(isAllowed, await game.Do(notifications.PromptForPermissions));
            }

            Assert.Equal((isAllowed, isAllowed ? 1 : 2), (notifications.HasGrantedPerms, phone.Questions));
            Assert.Equal(isAllowed ? [game.Social.Profiles.Me!.PlayerId.ToString(), "marketing"] : [], phone.Topics);
            // Entering again fetches the tokens that the services have stored, which shows that a
            // refusal registered nothing.
            Assert.Equal(isAllowed ? ["token True"] : [], (await game.EnterSocial()).Me!.PushNotificationTokens.Select(device => device.Token));
        }
    }

    [Fact]
    public async Task A_removed_device_does_not_stop_notifications_to_other_devices()
    {
        string folder = Directory.CreateTempSubdirectory("notifications-").FullName;
        string address = FindAddress();
        using var gateway = new HttpListener { Prefixes = { address } };
        gateway.Start();
        // The inner block stops the services before their folder is deleted below.
        await using (var services = await BackendApp.Start(folder, settings: ["--Notifications:Url=" + address]))
        {
            using var ana = await TestPlayer.Enter(services.Address);
            using var ben = await TestPlayer.Enter(services.Address);
            foreach (string device in new[] { "old", "new" })
            {
                await ben.Ask("Notifications", ("DeviceId", device), ("Register", new Dictionary<string, object?> { ["Token"] = device }));
            }

            await ana.Play(await ana.Challenge(ben.Id), 100);
            // Expects the calls in the order of registration. The first is answered with 410
            // (Gone), and the second must still come within 20 seconds.
            foreach (string device in new[] { "old", "new" })
            {
                var sent = await gateway.GetContextAsync().WaitAsync(TimeSpan.FromSeconds(20));
                using var body = new StreamReader(sent.Request.InputStream);
                Assert.Equal(device, Json.ReadObject(await body.ReadToEndAsync())!.SafeGetString("Token"));
                sent.Response.StatusCode = device == "old" ? 410 : 204;
                sent.Response.Close();
            }
        }

        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Repeated_follow_notifications_from_one_player_are_limited()
    {
        using var ana = await TestPlayer.Enter(backend.Address, "Ana");
        using var ben = await TestPlayer.Enter(backend.Address, "Ben");
        using var cleo = await TestPlayer.Enter(backend.Address);
        await cleo.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "cleo" }));
        // Moves the clock to the start of the next minute, for example by 18 seconds from second
        // 42, so that the requests below have a whole minute before the clock's minute changes.
        backend.Time.Ahead += TimeSpan.FromSeconds(60 - backend.Time.GetUtcNow().Second);
        for (int i = 0; i < 15; i++)
        {
            await Follow(ana, true);
            await Follow(ana, false);
        }

        // Ben follows after Ana has used up her limit. His notification must still arrive, which
        // shows that the limit counts each sender separately: 5 from Ana and 1 from Ben make the 6
        // lines awaited.
        await Follow(ben, true);
        string[] lines = await backend.Notifications(6);
        Assert.Equal((5, 1), (lines.Count(line => line.Contains("Ana follows you")), lines.Count(line => line.Contains("Ben follows you"))));

        Task Follow(TestPlayer player, bool isFollowing) =>
            player.Ask("UpdateFollowing", ("FollowingPid", cleo.Id), ("IsFollowing", isFollowing), ("SendPushNotif", true));
    }

    /// <summary>
    /// With one friend, the held notification keeps its own text. With two, they are merged under a
    /// morning greeting.
    /// </summary>
    [Theory]
    [InlineData(1, "Your turn!", "Ana has played. Take your turn!")]
    [InlineData(2, "Good morning!", " and others have news for you.")]
    public async Task Notifications_at_night_are_held_back_and_sent_as_one_in_the_morning(int friends, string title, string text)
    {
        var services = new TestBackend();
        await services.InitializeAsync();
        using var cleo = await TestPlayer.Enter(services.Address, "Cleo");
        using var ana = await TestPlayer.Enter(services.Address, "Ana");
        using var ben = await TestPlayer.Enter(services.Address, "Ben");
        TestPlayer[] players = [.. new[] { ana, ben }.Take(friends)];
        await cleo.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "cleo" }));
        // Cleo plays first in each match, so that it is the friends' turn when night comes.
        foreach (var player in players)
        {
            await cleo.Play(await cleo.Challenge(player.Id), 100);
        }

        await BeginNight(services, cleo);
        // BeginNight leaves the local time between 23:00 and midnight, so this makes it between
        // 1:00 and 2:00, past the hour in which Cleo still counts as online.
        services.Time.Ahead += TimeSpan.FromHours(2);
        foreach (var player in players)
        {
            await player.Play(Assert.Single(await player.Refresh()).Value, 100);
        }

        // Gives the services real time to send something by mistake. The file must not exist at
        // all, since nothing else has been sent.
        await Task.Delay(1500);
        Assert.False(File.Exists(Path.Combine(services.DataFolder, "notifications.jsonl")));

        // The services are stopped while they are sending the notification, before it has arrived.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        // Eight hours later it is between 9:00 and 10:00 for Cleo. The listener accepts
        // connections but never answers, so the sending can't complete.
        await services.GoAway(TimeSpan.FromHours(8), $"--Notifications:Url=http://{silent.LocalEndpoint}/");
        // Once the connection is accepted, the sending has surely begun, and the services can be
        // stopped in the middle of it.
        using var call = await silent.AcceptTcpClientAsync().WaitAsync(TimeSpan.FromSeconds(20));
        await services.GoAway(TimeSpan.Zero);
        await services.Notifications(1);
        // The first wait ends when a line is there. This pause and the second read would reveal a
        // duplicate that arrives a little later.
        await Task.Delay(200);
        var ring = Json.ReadObject(Assert.Single(await services.Notifications(1)))!;
        Assert.Equal(title, ring["Title"]);
        // Only the end is compared, because the merged text starts with something that the test
        // data leaves out.
        Assert.EndsWith(text, ring.SafeGetString("Body"), StringComparison.Ordinal);
        await services.DisposeAsync();
    }

    [Fact]
    public async Task A_player_who_takes_a_turn_at_night_is_notified_of_the_answer()
    {
        var services = new TestBackend();
        await services.InitializeAsync();
        using var cleo = await TestPlayer.Enter(services.Address, "Cleo");
        using var ana = await TestPlayer.Enter(services.Address, "Ana");
        await cleo.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "cleo" }));
        await BeginNight(services, cleo);
        // It is now between 1:00 and 2:00 for Cleo. Her own turn shows that she is awake, so the
        // answer 30 minutes later must be sent at once and not wait for morning; the clock never
        // reaches morning here.
        services.Time.Ahead += TimeSpan.FromHours(2);
        await cleo.Play(await cleo.Challenge(ana.Id), 100);
        services.Time.Ahead += TimeSpan.FromMinutes(30);
        await ana.Play(Assert.Single(await ana.Refresh()).Value, 100);
        Assert.Contains("Ana has played", Assert.Single(await services.Notifications(1)), StringComparison.Ordinal);
        await services.DisposeAsync();
    }

    [Fact]
    public async Task System_notifications_from_the_night_are_combined_into_one_in_the_morning()
    {
        var services = new TestBackend();
        await services.InitializeAsync();
        using var cleo = await TestPlayer.Enter(services.Address, "Cleo");
        using var ana = await TestPlayer.Enter(services.Address, "Ana");
        await cleo.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "cleo" }));
        long team = (await ana.Ask("Team/Create", ("TeamName", "Night owls"), ("Emblem", "owl"), ("JoinPolicy", 0))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        Assert.True((await cleo.Ask("Team/Join", ("TeamId", team), ("Level", 5))).Successful);
        // Ana does nothing after this jump, while Cleo plays on, so only Ana counts as inactive
        // when the team needs a leader.
        services.Time.Ahead += TimeSpan.FromDays(8);
        await cleo.Play(await cleo.Start(await cleo.AskForMatch("Match/FindMatch")), 100);
        await BeginNight(services, cleo);

        // Nobody has joined the match, and Cleo has become the leader of the team, because the old one no longer plays.
        services.Time.Ahead += TimeSpan.FromHours(74);
        // Lets the services' background work run in real time while their clock still shows night.
        // Moving on at once would let the events happen in the morning.
        await Task.Delay(3500);
        services.Time.Ahead += TimeSpan.FromHours(8);
        // Neither event comes from a friend, so the merged text is general and names nobody.
        // Single also rules out separate notifications.
        Assert.Equal("There's news for you.", Json.ReadObject(Assert.Single(await services.Notifications(1)))!.SafeGetString("Body"));
        await services.DisposeAsync();
    }

    /// <summary>
    /// Sets the player's time zone so that it is between 11 pm and midnight there. The player has just been online, so the night begins an hour
    /// later.
    /// </summary>
    private static Task BeginNight(TestBackend services, TestPlayer player)
    {
        // At 14:xx UTC the offset is 9 hours. At 5:xx it would be 18, which becomes -6, also 23:xx
        // local time. Offsets thus stay between -11 and 12 hours, and are sent in seconds.
        int offset = 23 - services.Time.GetUtcNow().Hour;
        return player.Ask("UpdateMeta", ("UtcOffset", 3600 * (offset > 12 ? offset - 24 : offset)));
    }

    /// <summary>
    /// Port 0 lets the system choose a free port, which is released on return so that the gateway
    /// can take it. The final slash is required by HttpListener prefixes.
    /// </summary>
    private static string FindAddress()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return $"http://{free.LocalEndpoint}/";
    }
}

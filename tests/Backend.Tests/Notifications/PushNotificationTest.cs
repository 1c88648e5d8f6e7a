using System.Net;
using System.Net.Sockets;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class PushNotificationTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task The_services_learn_a_devices_address_once_its_player_agrees()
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
            for (int i = 0; i < 2; i++)
            {
                Assert.Equal(isAllowed, await game.Do(notifications.PromptForPermissions));
            }

            Assert.Equal((isAllowed, isAllowed ? 1 : 2), (notifications.HasGrantedPerms, phone.Questions));
            Assert.Equal(isAllowed ? [game.Social.Profiles.Me!.PlayerId.ToString(), "marketing"] : [], phone.Topics);
            Assert.Equal(isAllowed ? ["token True"] : [], (await game.EnterSocial()).Me!.PushNotificationTokens.Select(device => device.Token));
        }
    }

    [Fact]
    public async Task A_device_that_is_gone_keeps_nothing_from_the_others()
    {
        string folder = Directory.CreateTempSubdirectory("notifications-").FullName;
        string address = FindAddress();
        using var gateway = new HttpListener { Prefixes = { address } };
        gateway.Start();
        await using (var services = await BackendApp.Start(folder, settings: ["--Notifications:Url=" + address]))
        {
            using var ana = await TestPlayer.Enter(services.Address);
            using var ben = await TestPlayer.Enter(services.Address);
            foreach (string device in new[] { "old", "new" })
            {
                await ben.Ask("Notifications", ("DeviceId", device), ("Register", new Dictionary<string, object?> { ["Token"] = device }));
            }

            await ana.Challenge(ben.Id);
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
    public async Task Nobody_makes_anothers_device_ring_on_and_on()
    {
        using var ana = await TestPlayer.Enter(backend.Address, "Ana");
        using var ben = await TestPlayer.Enter(backend.Address, "Ben");
        using var cleo = await TestPlayer.Enter(backend.Address);
        await cleo.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "cleo" }));
        backend.Time.Ahead += TimeSpan.FromSeconds(60 - backend.Time.GetUtcNow().Second);
        for (int i = 0; i < 15; i++)
        {
            await Follow(ana, true);
            await Follow(ana, false);
        }

        await Follow(ben, true);
        string file = Path.Combine(backend.DataFolder, "notifications.jsonl");
        string[] lines = [];
        for (int i = 0; i < 500 && lines.Length < 6; i++)
        {
            await Task.Delay(20);
            lines = File.Exists(file) ? await File.ReadAllLinesAsync(file) : [];
        }

        Assert.Equal((5, 1), (lines.Count(line => line.Contains("Ana follows you")), lines.Count(line => line.Contains("Ben follows you"))));

        Task Follow(TestPlayer player, bool isFollowing) =>
            player.Ask("UpdateFollowing", ("FollowingPid", cleo.Id), ("IsFollowing", isFollowing), ("SendPushNotif", true));
    }

    private static string FindAddress()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return $"http://{free.LocalEndpoint}/";
    }
}

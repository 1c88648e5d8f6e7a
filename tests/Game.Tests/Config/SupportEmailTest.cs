/*
 * Checks the support email: the player details in its body, the code in its subject, and the log
 * that is uploaded along with it. The tests set up the player and the static state in GameState
 * and ServiceLocator, put fakes in place of the mail composer and the web, call SupportEmail, and
 * then read what the fakes have recorded. The game is created before the constructor body runs,
 * which replaces its device, and is disposed after each test.
 */
using System.Net;
using Google.Protobuf.WellKnownTypes;
using Studio.Services.Discovery;

namespace Studio.Game.Tests;

public sealed class SupportEmailTest : IDisposable
{
    private readonly PlayerGame _game = new();

    public SupportEmailTest()
    {
        GameApp.Current.Device = new FakeDevice();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task The_support_email_contains_the_player_details_and_the_log_is_uploaded()
    {
        var mail = new Mail();
        ServiceLocator.Mail = mail;
        var web = new FakeWeb(HttpStatusCode.OK);
        ServiceLocator.Requests = new HttpRequestManager(web);
        LogSpooler.Init();
        LogSpooler.Log("trouble", "", LogType.Error);
        GameApp.Current.State.Logs.FileUrl = new StorageUrl { Action = SignedUrlAction.Post, FullUrl = "http://files.test/log" };
        // 3723 seconds are 1 hour, 2 minutes and 3 seconds, which the body must show as TPT:
        // 01:02:03.
        _game.Player.SessionSeconds = 3723;
        GameState.GeoIp = new GeoIpInformation { Country = "France", CountryIso = "FR" };

        Assert.True(await SupportEmail.Prompt(""));
        var message = mail.Sent!;
        Assert.Equal(("support@pellomar.example", "Zomper Support Request (Version: 1.2.999, Build: 1.1.H)"), (message.Recipient, message.Subject));
        foreach (string line in new[] { "Player Id: 4711", "Country: France", "TPT: 01:02:03", "INR: nwonknu", "Registered: False", "Signature: phone" })
        {
            // The tags on both sides make the whole line count: Player Id: 47110 would not match.
            Assert.Contains($"<br/>{line}<br/>", message.Body);
        }

        Assert.Contains($"Logs: 107/4711/Logs-{LogSpooler.DayName()}.txt", message.Body);
        Assert.StartsWith("PUT http://files.test/log application/binary Wed, 10 Mar 2027 12:00:00 GMT - Error - trouble", Assert.Single(web.Requests));
        Assert.Equal("Zomper Feedback", (await SupportEmail.PrepareMailMessage("Zomper Feedback")).Subject);
    }

    /// <summary>
    /// Spending comes first: 1 cent gives PH despite 101 interstitials, and these give AL despite
    /// 40 days. With 100 interstitials the age decides: 30 days give D, 29 give H.
    /// </summary>
    [Theory]
    [InlineData(1, 101, 40, "US", "1.1.PH")]
    [InlineData(0, 101, 40, "GB", "1.1.AL")]
    [InlineData(0, 100, 30, null, "1.1.D")]
    [InlineData(0, 100, 29, "DE", "1.1.H")]
    public async Task The_support_email_subject_contains_a_code_for_the_kind_of_player(int cents, int interstitials, int days, string? country, string expected)
    {
        _game.Player.LifetimeSpendSubscriptionCents = cents;
        _game.Player.PlayerHistory = new PlayerHistory { ForcedInterstitialsSeen = interstitials };
        _game.Player.InstallDate = Timestamp.FromDateTime(GameTime.Now.AddDays(-days));
        GameState.GeoIp = country is null ? null : new GeoIpInformation { CountryIso = country };
        Assert.EndsWith($"Build: {expected})", (await SupportEmail.PrepareMailMessage(null)).Subject);
    }

    private sealed class Mail : IMailComposer
    {
        public MailMessage? Sent { get; private set; }

        /// <summary>
        /// The value of the assignment is the message itself, so this records it and returns true
        /// unless it is null.
        /// </summary>
        public bool Compose(MailMessage message) => (Sent = message) is not null;
    }
}

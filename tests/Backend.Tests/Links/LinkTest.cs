using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class LinkTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_newcomer_who_follows_an_invitation_is_the_ones_who_sent_it()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var old = await TestPlayer.Enter(backend.Address);
        string text = "AppAction=InvitedByPlayer&PlayerId=" + ana.Id;
        var link = (await Do(ana.Game, links => links.CreateLink(text, isAppLink: true)))!;
        Assert.Equal((ana.Id, text, true), (link.CreatedByPlayer, link.URL, link.IsAppLink));
        Assert.True(await Do(ana.Game, links => links.LogSend(link.UniqueID, "mail")));
        Assert.False(await Do(ana.Game, links => links.LogSend("unknown", "mail")));

        // Somebody else's link with her name on it brings her nobody, nor does one who plays already.
        var forged = (await Do(old.Game, links => links.CreateLink(text, isAppLink: true)))!;
        using var ben = new TestGame(backend.Address);
        await ben.Identify();
        Assert.Equal(text, (await Do(ben, links => links.ClickLink(forged.UniqueID)))?.URL);
        Assert.NotNull(await Do(old.Game, links => links.ClickLink(link.UniqueID)));
        Assert.Empty(await Newcomers());
        await Do(ben, links => links.ClickLink(link.UniqueID));
        Assert.Equal([ben.Accounts.ActiveGameAccount!.GameAccountId], await Newcomers());

        // What friends see who tap it: a page that opens the game, whatever way the link was sent.
        using var browser = new HttpClient();
        Assert.Contains($"href=\"zomper://open?AppAction=InvitedByPlayer&amp;PlayerId={ana.Id}&amp;Link={link.UniqueID}\"", await browser.GetStringAsync($"{backend.Address}/Invite/{link.UniqueID}c"));
        foreach (string unknown in new[] { forged.UniqueID, "x", new string('0', 32) })
        {
            Assert.Equal(System.Net.HttpStatusCode.NotFound, (await browser.GetAsync($"{backend.Address}/Invite/{unknown}")).StatusCode);
        }

        // The sessions of 31 days ago are over, too.
        backend.Time.Ahead += TimeSpan.FromDays(31);
        using var late = new TestGame(backend.Address);
        await late.Identify();
        Assert.Null(await Do(late, links => links.ClickLink(link.UniqueID)));

        async Task<List<long>> Newcomers() =>
            (await ana.Ask("Init")).RawResponse.SafeGetDict("CurrentPlayer")!.SafeGetPidList("InstallAttributions")!;
    }

    private static Task<T> Do<T>(TestGame game, Func<LinkManager, Task<T>> action) => game.Do(() =>
    {
        var links = new LinkManager();
        links.Init(GameConstants.AppId, game.Accounts.GameSessionToken!, game.Accounts.UserSessionToken!, "1.0.000", "device", "EN", ServiceLocator.Time);
        return action(links);
    });
}

/*
 * Checks the links that players share: who is credited with a newcomer, how sends are logged and
 * which page a browser gets. Do is the way into LinkManager: it sets up a new one with the session
 * of the given game and runs one action on it. The effects are read from its return values, from
 * Init, from the database or from the page itself. The tests share one backend and its clock, so
 * they create the players and links they need.
 */
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class LinkTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_new_player_who_opens_an_invitation_link_is_credited_to_its_sender()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var old = await TestPlayer.Enter(backend.Address);
        string text = "AppAction=InvitedByPlayer&PlayerId=" + ana.Id;
        var link = (await Do(ana.Game, links => links.CreateLink(text, isAppLink: true)))!;
        Assert.Equal((ana.Id, text, true), (link.CreatedByPlayer, link.URL, link.IsAppLink));
        Assert.True(await Do(ana.Game, links => links.LogSend(link.UniqueID, "mail")));
        Assert.False(await Do(ana.Game, links => links.LogSend("unknown", "mail")));

        // A link by someone else that names her doesn't count for her, and neither does a player who isn't new.
        var forged = (await Do(old.Game, links => links.CreateLink(text, isAppLink: true)))!;
        using var ben = new TestGame(backend.Address);
        await ben.Identify();
        // Ben still receives the text of the forged link; what must be missing is the credit for
        // Ana.
        Assert.Equal(text, (await Do(ben, links => links.ClickLink(forged.UniqueID)))?.URL);
        Assert.NotNull(await Do(old.Game, links => links.ClickLink(link.UniqueID)));
        Assert.Empty(await Newcomers());
        // Having opened the forged link first doesn't cost Ana the credit, as Ben still counts as
        // new.
        await Do(ben, links => links.ClickLink(link.UniqueID));
        Assert.Equal([ben.Accounts.ActiveGameAccount!.GameAccountId], await Newcomers());

        // Sessions from 31 days ago have expired, too.
        backend.Time.Ahead += TimeSpan.FromDays(31);
        // Created after the clock has moved, so this session is fresh and the null below comes
        // from the age of the link.
        using var late = new TestGame(backend.Address);
        await late.Identify();
        Assert.Null(await Do(late, links => links.ClickLink(link.UniqueID)));

        async Task<List<long>> Newcomers() =>
            (await ana.Ask("Init")).RawResponse.SafeGetDict("CurrentPlayer")!.SafeGetPidList("InstallAttributions")!;
    }

    [Fact]
    public async Task Other_players_cannot_flood_the_send_log_of_a_link()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var link = (await Do(ana.Game, links => links.CreateLink("text", isAppLink: true)))!;
        // LogSend reports success for all 15, so its answer doesn't tell which sends were stored.
        // The rows are counted in the database instead, where 10 remain.
        for (int i = 0; i < 15; i++)
        {
            Assert.True(await Do(ben.Game, links => links.LogSend(link.UniqueID, $"invented {i}")));
        }

        using var records = new SqliteConnection($"Data Source={Path.Combine(backend.DataFolder, "services.db")};Pooling=False");
        records.Open();
        using var count = new SqliteCommand($"SELECT COUNT(*) FROM share_link_sends WHERE link_id = '{link.UniqueID}'", records);
        Assert.Equal(10L, count.ExecuteScalar());
    }

    [Fact]
    public async Task The_invitation_page_shows_the_name_of_the_sender_and_opens_the_game()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        await ana.Game.Do(() => ana.Game.Social.UpdateScreenName("Ana \" & Co", ""));
        // The text names player 1, but the page must carry Ana's id, because she created the link.
        var link = (await Do(ana.Game, links => links.CreateLink("AppAction=InvitedByPlayer&PlayerId=1", isAppLink: true)))!;
        using var browser = new HttpClient();
        // The address has a c after the link's id. The page must still find the link and give its
        // id without that letter.
        string page = await browser.GetStringAsync($"{backend.Address}/App/1/{link.UniqueID}c");
        // The quotation mark and the ampersand of the name must be encoded, or they would be read
        // as part of the markup.
        Assert.Contains("Ana &quot; &amp; Co wants to play", page, StringComparison.Ordinal);
        Assert.Contains($"\"zomper://open?AppAction=InvitedByPlayer&amp;PlayerId={ana.Id}&amp;Link={link.UniqueID}\"", page, StringComparison.Ordinal);
        Assert.Contains("\"zomper://open\"", await browser.GetStringAsync($"{backend.Address}/App/1/unknown"), StringComparison.Ordinal);
    }

    /// <summary>
    /// The most preferred language that is available wins. fr-CA has no q value and so counts as 1,
    /// ahead of de with 0.9, and gets French. In the second case nl isn't available, so es with 0.8
    /// beats de with 0.5. If nothing fits, the page is in English.
    /// </summary>
    [Theory]
    [InlineData("fr-CA, de;q=0.9", "Ouvrir Zomper")]
    [InlineData("nl, de;q=0.5, es;q=0.8", "Abrir Zomper")]
    [InlineData("nl", "Open Zomper")]
    public async Task Link_pages_are_shown_in_the_language_of_the_browser(string languages, string text)
    {
        using var browser = new HttpClient();
        browser.DefaultRequestHeaders.Add("Accept-Language", languages);
        Assert.Contains(text, await browser.GetStringAsync($"{backend.Address}/App/1"), StringComparison.Ordinal);
    }

    /// <summary>
    /// The tokens are read when the action runs, so the game must have a session by then.
    /// </summary>
    private static Task<T> Do<T>(TestGame game, Func<LinkManager, Task<T>> action) => game.Do(() =>
    {
        var links = new LinkManager();
        links.Init(GameConstants.AppId, game.Accounts.GameSessionToken!, game.Accounts.UserSessionToken!, "1.0.000", "device", "EN", ServiceLocator.Time);
        return action(links);
    });
}

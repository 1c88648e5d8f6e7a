/*
 * Tests what a game receives when it enters the social services, and how they deal with deleted
 * accounts and bad input. A TestGame must call Identify before EnterSocial, since the session from
 * the first is required by the second. Where the game's parsed objects would hide details, the
 * tests post a ServiceCommand whose Read keeps the raw JSON, or send a handmade HTTP request.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class SocialStartTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_starting_game_receives_its_player_profile_and_the_bots()
    {
        using var game = new TestGame(backend.Address);
        // Entering before Identify must fail, as there is no user session yet.
        Assert.Equal(ServiceErrorCodes.InvalidUserSessionToken, (await game.EnterSocial()).ErrorCode);
        await game.Identify();
        var result = await game.EnterSocial();
        Assert.True(result.Successful);
        var social = game.Social;
        Assert.Equal(game.Accounts.ActiveGameAccount!.GameAccountId, social.Profiles.Me!.PlayerId);
        Assert.True(social.Profiles.Me.IsUsingCannedAvatar);
        Assert.True(social.Matches.Formats["Default"] is { BotsEnabled: true, EnableExpiry: true, ExpirySeconds: > 0 });

        Assert.InRange(social.Bots.BotCount, 150, 250);
        // Reads the bots from the cache only, so their profiles must have arrived with the start
        // and not need another request.
        var bots = social.Bots.BotPlayerIds.ConvertAll(id => social.Profiles.GetCachedProfile(id)!);
        Assert.All(bots, bot => Assert.True(bot is { IsBot: true, IsValid: true, Level: > 0 }));
        Assert.Equal(bots.Count, bots.DistinctBy(bot => bot.ScreenName).Count());

        var pictures = Studio.Engine.AssetFolder.Default;
        // The services only send names of avatars. The game must have a matching picture among its
        // assets for each name, whether offered to players or used by a bot.
        Assert.All(
            social.Profiles.AvailableProfileImages.Concat(bots.Select(bot => bot.CannedAvatarIcon)),
            avatar => Assert.NotNull(pictures.Find("avatars/" + avatar, ".webp")));
    }

    [Fact]
    public async Task Players_see_the_statistics_of_others_until_the_account_is_deleted()
    {
        using var anna = new TestGame(backend.Address);
        await anna.Identify();
        await anna.EnterSocial();
        // The statistics are JSON text inside the JSON of the meta data, hence the escaped quotes.
        Assert.True(await anna.Do(() => anna.Social.Profiles.UpdatePlayerMeta("""{"XpLevel":7,"MatchStats":"{\"gamesWon\":3}"}""", 7, 5)));

        using var ben = new TestGame(backend.Address);
        await ben.Identify();
        await ben.EnterSocial();
        long id = anna.Social.Profiles.Me!.PlayerId;
        // A repeated id and an unknown one must neither fail nor add entries: three ids give one
        // profile.
        var found = await ben.Do(() => ben.Social.Profiles.LoadPlayerProfiles([id, id, 9999]));
        Assert.Equal([id], found.Keys);
        // Level 7 and 3 wins come from the meta data above. The tile was never set there and reads
        // as -1.
        Assert.Equal((7, 3, -1), (found[id].XpLevel, found[id].PlayerStatistics!.GamesWon, found[id].PlayerStatistics!.EquippedTileEtid));

        // Gives the account a recognisable name, so that the search after the deletion has
        // something to look for.
        await anna.Do(() => anna.Social.UpdateScreenName("Anna Miller", ""));
        // The second round shows that deleting an already deleted account still succeeds and that
        // entering stays refused.
        for (int i = 0; i < 2; i++)
        {
            Assert.True((await anna.Do(anna.Accounts.DeleteUserAccount)).Successful);
            Assert.Equal(ServiceErrorCodes.InvalidUserSessionToken, (await anna.EnterSocial()).ErrorCode);
        }

        // Ben's game has already loaded Anna's profile, so a fresh game is used to see the state
        // after the deletion.
        using var cleo = new TestGame(backend.Address);
        await cleo.Identify();
        await cleo.EnterSocial();
        Assert.True((await cleo.Do(() => cleo.Social.Profiles.LoadPlayerProfiles([id])))[id].IsDeleted);
        // Reads the raw reply, because a parsed profile marked as deleted wouldn't show whether
        // old data was still sent along.
        var answer = await cleo.Do(() => cleo.Social.PostCommand(new ServiceCommand<InitSocialResult>("ResolveProfiles")
        {
            Arguments = new() { ["PlayerIds"] = new[] { id } },
            Read = (reply, json) => reply.RawResponse = json,
        }));
        Assert.DoesNotMatch("Miller|gamesWon", Json.Write(answer.RawResponse));
    }

    /// <summary>The statistics for each opponent grow with every match.</summary>
    [Fact]
    public async Task Oversized_or_invalid_profile_data_does_not_prevent_a_start()
    {
        using var game = new TestGame(backend.Address);
        await game.Identify();
        // One value is out of range and one is normal, to show that the bad one becomes 0 while
        // the 7 wins survive.
        var played = new PlayerStatistics { GamesPlayed = int.MinValue, GamesWon = 7 };
        // Opponents 100,000 to 102,999 with one win each make the data far larger than the 200
        // characters allowed below.
        played.OpponentWins.Add(Enumerable.Range(0, 3000).ToDictionary(i => 100_000L + i, _ => 1));
        string meta = Json.Write(new Dictionary<string, object?> { ["XpLevel"] = 2e9, ["MatchStats"] = Google.Protobuf.JsonFormatter.Default.Format(played) });
        await game.EnterSocial();
        var reply = await Enter(("ClientMeta", meta), ("Level", -5), ("Language", new string('x', 9000)));
        var me = PlayerProfile.Parse(reply.RawResponse.SafeGetDict("CurrentPlayer"))!;
        // The statistics are read from the meta text by this call, so it has to come before they
        // are used.
        me.ParseIfNecessary();
        Assert.Equal((0, 7, 0), (me.PlayerStatistics!.GamesPlayed, me.PlayerStatistics.GamesWon, me.Level));
        Assert.InRange(me.XpLevel, 1, 10_000);
        // Three thousand opponents can't fit into 200 characters, so the services must have cut
        // them out and kept the rest readable.
        Assert.InRange(me.ClientTrustedRawMeta.Length, 1, 200);

        // If the new data can't be read, the old data is kept.
        Assert.Equal(me.ClientTrustedRawMeta, (await Enter(("ClientMeta", new string('x', 200_000)))).RawResponse.SafeGetDict("CurrentPlayer")!["ClientTrustedMeta"]);

        // Posts Init directly, so a test can choose arguments that the game itself wouldn't send,
        // and keeps the raw reply.
        Task<InitSocialResult> Enter(params (string Key, object? Value)[] arguments) => game.Do(() => game.Social.PostCommand(new ServiceCommand<InitSocialResult>("Init")
        {
            Arguments = arguments.ToDictionary(argument => argument.Key, argument => argument.Value),
            Read = (reply, json) => reply.RawResponse = json,
        }));
    }

    [Fact]
    public async Task Malformed_requests_are_refused()
    {
        using var game = new TestGame(backend.Address);
        await game.Identify();
        await game.EnterSocial();
        // The text ends with the first half of a surrogate pair, which is no complete character.
        var reply = await game.Do(() => game.Social.PostCommand(new ServiceCommand<ServiceReply>("Init") { Arguments = new() { ["ClientMeta"] = "half a sign \uD83D" } }));
        Assert.Equal((false, 1002), (reply.Successful, reply.ErrorCode));
        using var client = new HttpClient();
        // In turn: nothing, a list instead of an object, no JSON, a key that occurs twice, and
        // nesting 10,000 levels deep.
        foreach (string body in new[] { "", "[]", "nonsense", "{\"Queries\":{\"q\":{},\"q\":{}}}", new string('[', 10_000) })
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, backend.Address + "/Social?Action=Query") { Content = new StringContent(body) };
            // The header must match the body, so the hash is computed for each text with the
            // game's own function.
            request.Headers.Add("Session-Id", game.App.Do(() => ServiceClient.HashBody(body)));
            Assert.Contains("\"ErrorCode\":1002", await (await client.SendAsync(request)).Content.ReadAsStringAsync());
        }
    }
}

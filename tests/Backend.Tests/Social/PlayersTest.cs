/*
 * Runs tests of player accounts against one backend that the tests of the class share: names,
 * pictures, private data, developer actions and leaderboards. A test enters players through
 * TestPlayer, sends them through the game's own calls or raw Ask commands, and compares error
 * codes and replies, often as seen by another player. Because data stays in the shared backend,
 * tests make their tokens unique or look only at players they entered themselves. The helpers at
 * the end draw pictures, fetch a profile as another player sees it, and obtain signed storage
 * addresses.
 */
using SkiaSharp;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class PlayersTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task Duplicate_screen_names_get_a_suffix_and_a_new_avatar_does_not_change_the_name()
    {
        // The order matters: Ana takes the plain name first, so Ben's is the duplicate. "twín"
        // differs from "Twin" in case and accent and still counts as the same name.
        using var ana = await TestPlayer.Enter(backend.Address, "Twin");
        using var ben = await TestPlayer.Enter(backend.Address, "twín");
        Assert.Equal(("Twin", "twín#" + ben.Id), (ana.Game.Social.Profiles.Me!.ScreenName, ben.Game.Social.Profiles.Me!.ScreenName));
        foreach (var player in new[] { ana, ben })
        {
            // Sends back the name without its suffix. For Ben that is "twín", which must come back
            // as "twín#" and his id, so the services have to recognise it as unchanged.
            var me = player.Game.Social.Profiles.Me!;
            var result = await player.Game.Do(() => player.Game.Social.UpdateScreenName(me.ScreenNameWithoutSuffix, "Avatar:owl"));
            Assert.Equal((0, me.ScreenName, "owl"), (result.ErrorCode, result.Me?.ScreenName, result.Me?.CannedAvatarIcon));
        }

        // The loop only repeated the current names and got code 0. A really different name is
        // refused with 9004, as Ana already entered with a chosen one.
        Assert.Equal(9004, (await ana.Ask("UpdateScreenName", ("NewScreenName", "Another"))).ErrorCode);
    }

    [Fact]
    public async Task Players_who_have_not_chosen_a_name_get_different_default_names()
    {
        // Collects the names without suffix, since a suffix with the player's id would make even
        // equal names look different. Five guests must leave five entries, because a set drops
        // duplicates.
        var names = new HashSet<string>();
        for (int i = 0; i < 5; i++)
        {
            using var guest = await TestPlayer.Enter(backend.Address);
            names.Add(guest.Game.Social.Profiles.Me!.ScreenNameWithoutSuffix);
        }

        Assert.Equal(5, names.Count);
    }

    [Fact]
    public async Task A_profile_picture_is_scaled_down_and_hidden_after_two_reports()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        // Cleo connects from a different address than the other three, so that she counts as a
        // separate person when the reports are added up below.
        using var cleo = await TestPlayer.Enter(backend.Address, connection: new FromAddress("203.0.113.7"));
        using var self = await TestPlayer.Enter(backend.Address);
        using var client = new HttpClient();
        // Nothing has been uploaded yet, so announcing a timestamp alone must fail.
        Assert.False((await ana.Ask("UpdateProfilePicture", ("ProfilePictureTimestamp", 5))).Successful);

        // The same signed address serves the three uploads below: the refused one, the first
        // picture and its replacement.
        string own = await SignUrl(ana, "Post");
        byte[] picture = WithGamma(Draw(600, 300));
        // These bytes are no picture in a bitmap format, so the upload itself must be answered
        // with 400, before any profile is changed.
        using (var secret = new HttpRequestMessage(HttpMethod.Put, own) { Content = new ByteArrayContent("<svg onload='x'/>"u8.ToArray()) })
        {
            Assert.Equal(System.Net.HttpStatusCode.BadRequest, (await client.SendAsync(secret)).StatusCode);
        }

        (await client.PutAsync(own, new ByteArrayContent([.. picture, .. "hidden words"u8]))).EnsureSuccessStatusCode();
        // The reply with the accepted picture is kept, because its timestamp is the reference for
        // the later checks: unchanged, zero or greater.
        var me = (await ana.Ask("UpdateProfilePicture", ("ProfilePictureTimestamp", 5))).RawResponse.SafeGetDict("CurrentPlayer")!;
        Assert.Equal("profile_picture", me["AvatarUrl"]);
        // Ben downloads the picture with an address signed for him, which shows what others
        // receive and not what Ana uploaded.
        byte[] seen = await client.GetByteArrayAsync(await SignUrl(ben, "Get", ana.Id));
        using (var bitmap = SKBitmap.Decode(seen))
        {
            // The longer side is reduced to 256, and 600 x 300 keeps its proportions: 300 * 256 /
            // 600 = 128. The pixel must still be plain gray, so the gamma chunk must not have
            // changed the colours.
            Assert.Equal((256, 128, SKColors.Gray), (bitmap.Width, bitmap.Height, bitmap.GetPixel(20, 20)));
        }

        // The text appended after the end of the PNG must be gone, which shows that the stored
        // file isn't the uploaded one.
        Assert.Equal(-1, seen.AsSpan().IndexOf("hidden words"u8));

        // Reports from accounts that have only played on one day don't count.
        await PlayAll();
        await ben.Ask("PlayerReporting/ProfilePicture", ("PlayerId", ana.Id));
        await cleo.Ask("PlayerReporting/ProfilePicture", ("PlayerId", ana.Id));
        // Moves the backend's clock into the next day, so the second PlayAll gives the three
        // reporters a second day of play. The clock belongs to the shared fixture and isn't set
        // back here.
        backend.Time.Ahead += TimeSpan.FromDays(1.1);
        await PlayAll();
        await ben.Ask("PlayerReporting/ProfilePicture", ("PlayerId", ana.Id));

        // A second account of the same person.
        await self.Ask("PlayerReporting/ProfilePicture", ("PlayerId", ana.Id));
        // Ben and his second account have now both reported, yet the timestamp is unchanged:
        // together they count as one report.
        Assert.Equal(me["ProfilePictureTimestamp"], (await See(cleo, ana))["ProfilePictureTimestamp"]);
        // Cleo's is the second report that counts. Her earlier one, from her first day of play,
        // doesn't stop her from reporting again.
        await cleo.Ask("PlayerReporting/ProfilePicture", ("PlayerId", ana.Id));
        // For others a hidden picture has the timestamp 0 and no download address, while its owner
        // can still get one.
        Assert.Equal(0L, (await See(ben, ana))["ProfilePictureTimestamp"]);
        Assert.Equal("", await SignUrl(ben, "Get", ana.Id));
        Assert.NotEqual("", await SignUrl(ana, "Get"));

        // A new picture is visible again.
        (await client.PutAsync(own, new ByteArrayContent(Draw(10, 10)))).EnsureSuccessStatusCode();
        await ana.Ask("UpdateProfilePicture");
        // The timestamp must be greater than that of the first picture, not merely different from
        // 0.
        Assert.True((await See(ben, ana)).SafeGetLong("ProfilePictureTimestamp") > me.SafeGetLong("ProfilePictureTimestamp"));

        // Lets Ben, Cleo and the second account play on the current day: Ben challenges both
        // others and takes a turn, and each answers in the match that his reply contains. Ana
        // isn't involved.
        async Task PlayAll()
        {
            foreach (var other in new[] { cleo, self })
            {
                await other.Play((await ben.Play(await ben.Challenge(other.Id), 100)).RawResponse.SafeGetDict("NewMatch")!, 9000);
            }
        }
    }

    [Fact]
    public async Task Private_profile_data_is_visible_only_to_its_owner()
    {
        // The backend is shared, so a random part keeps the token from being known already.
        string token = "network user " + Guid.NewGuid();
        using var ana = await TestPlayer.Enter(backend.Address, "Ana Public");
        using var ben = await TestPlayer.Enter(backend.Address);
        await ana.Ask("Notifications", ("Register", new Dictionary<string, object?> { ["Token"] = "secret token" }));
        await ana.Ask("UpdatePrivateProfile", ("PrivateName", "secret name"), ("PrivateAvatarUrl", "https://example.com/secret.png"));
        await ana.Ask("Match/UpdateBlockList", ("TargetPlayer", 987654321), ("IsAdd", true));
        await Connect(ana, token, "secret mail");
        await Connect(ben, token + "2", "");
        await ana.Ask("UpdateFollowing", ("FollowingPid", ben.Id), ("IsFollowing", true));
        // A match between the two makes Ana appear in Ben's match data too, so that the search
        // below covers more than her profile.
        Assert.True((await ana.Challenge(ben.Id)).Count > 0);

        var own = (await ana.Ask("Init")).RawResponse;
        // The five finds are the notification token, the private name, the picture address, the
        // blocked player's number and the mail address. This proves that the data was stored,
        // without which the search in Ben's replies would mean nothing.
        Assert.Equal(5, System.Text.RegularExpressions.Regex.Count(Json.Write(own), "secret|987654321"));
        Assert.Equal([ben.Id], own.SafeGetDict("CurrentPlayer")!.SafeGetPidList("FollowingPlayerIds")!);
        Assert.Contains(own.SafeGetList("Friends")!, friend => ((Dictionary<string, object?>)friend!).SafeGetLong("PlayerId") == ben.Id);

        string others = Json.Write((await ben.Ask("Init")).RawResponse) + Json.Write((await ben.Ask("Match/RefreshMatches")).RawResponse) + Json.Write(await See(ben, ana));
        // Finding Ana's public name first shows that the replies do contain her, so the missing
        // private data isn't due to empty answers.
        Assert.Contains("Ana Public", others);
        Assert.DoesNotMatch("secret|987654321", others);

        // Another player with the same token must confirm, and then replaces the first one.
        using var cleo = await TestPlayer.Enter(backend.Address);
        // Without confirmation the reply only names the profile that holds the token. The repeated
        // call with confirmation moves it to Cleo.
        var reply = (await Connect(cleo, token, "", isConfirmed: false)).RawResponse;
        Assert.Equal((true, ana.Id), (reply["RequiresConfirm"], reply.SafeGetDict("ExistingProfile")!["PlayerId"]));
        Assert.False((await Connect(cleo, token, "")).RawResponse.SafeGetBool("RequiresConfirm"));
        // Ben is already connected with another token, and his attempt to take the one that Cleo
        // now holds fails even though he confirms.
        Assert.Equal(13005, (await Connect(ben, token, "")).ErrorCode);
        // Losing the connection also removes the mail address that came with it from Ana's own
        // data.
        Assert.DoesNotContain("secret mail", Json.Write((await ana.Ask("Init")).RawResponse));

        static async Task<InitSocialResult> Connect(TestPlayer player, string token, string email, bool isConfirmed = true) =>
            await player.Ask("SocialNetwork", ("Facebook", new Dictionary<string, object?> { ["AuthToken"] = token, ["FacebookUserId"] = 5, ["Confirm"] = isConfirmed, ["Email"] = email }));
    }

    [Theory]
    [InlineData("Match/AdminSetELO")]
    [InlineData("Match/SetMatchLimit")]
    [InlineData("Match/SimulateInvitation")]
    [InlineData("Notifications")]
    public async Task Developer_actions_are_refused_unless_enabled_in_the_settings(string action)
    {
        (string, object?)[] arguments = [("NewELOAmount", 5), ("NewMatchLimit", 5), ("TestNotif", new Dictionary<string, object?> { ["Title"] = "x" })];
        // The arguments for all four actions are sent together, so one list serves every case. The
        // shared backend runs without the setting and must answer 1002.
        using var ana = await TestPlayer.Enter(backend.Address);
        Assert.Equal(1002, (await ana.Ask(action, arguments)).ErrorCode);

        // A separate backend with its own empty folder gets the setting, so the shared one stays
        // closed to these actions.
        await using var open = await BackendApp.Start(Directory.CreateTempSubdirectory("backend-").FullName, settings: ["--DeveloperActions=true"]);
        using var ben = await TestPlayer.Enter(open.Address);
        Assert.Equal(0, (await ben.Ask(action, arguments)).ErrorCode);
    }

    [Fact]
    public async Task A_leaderboard_ranks_the_latest_scores_and_lists_the_newest_first_in_a_tie()
    {
        var players = new List<TestPlayer>();
        // Positions in this list identify the players below. Players 1 and 3 tie with 30 points,
        // and player 3 records later.
        foreach (int score in new[] { 10, 30, 20, 30, 99 })
        {
            players.Add(await TestPlayer.Enter(backend.Address));
            await Record(players[^1], score);
        }

        // The latest score replaces the best one: player 4 falls from 99 to 5 and so from first to
        // last place.
        await Record(players[4], 5);
        // The scores are now 30 (player 3, newer), 30 (player 1), 20, 10 and 5. Starting at 1 with
        // a size of 2 skips player 3 and leaves players 1 and 2.
        Assert.Equal([3, 1, 2, 0, 4], await Query(players[0], "QueryTop", 0, 10));
        Assert.Equal([1, 2], await Query(players[0], "QueryTop", 1, 2));
        // The neighbourhood puts the asking player in the middle if possible. At either end it is
        // shifted, not shortened: last player 4 gets 2, 0, 4 and first player 3 gets 3, 1, 2.
        Assert.Equal([1, 2, 0], await Query(players[2], "QueryNeighborhood", 0, 3));
        Assert.Equal([2, 0, 4], await Query(players[4], "QueryNeighborhood", 0, 3));
        Assert.Equal([3, 1, 2], await Query(players[3], "QueryNeighborhood", 0, 3));
        var invented = new Dictionary<string, object?> { ["LeaderboardName"] = Guid.NewGuid().ToString(), ["LeaderboardScore"] = 1 };
        Assert.Equal(1002, (await players[0].Ask("RecordLeaderboard", ("Scores", new[] { invented }))).ErrorCode);
        players.ForEach(player => player.Dispose());

        // Also records the reverse score for a second level, such as 990 for 10. If the services
        // mixed up the levels, the expected order would break.
        Task Record(TestPlayer player, int score) => player.Ask(
            "RecordLeaderboard", ("Scores", new[] { Board(new() { ["LeaderboardScore"] = score }), Board(new() { ["LeaderboardScore"] = 1000 - score }, "2,222") }));

        async Task<IEnumerable<int>> Query(TestPlayer player, string type, int start, int count)
        {
            var query = Board(new() { ["QueryType"] = type, ["QueryRangeMin"] = start, ["QueryRangeSize"] = count, ["GeneratedLeaderboardName"] = null });
            var answer = (await player.Ask("Query", ("Queries", new Dictionary<string, object?> { ["q"] = query }))).RawResponse.SafeGetDict("Queries")!.SafeGetDict("q")!;
            Assert.Equal(answer.SafeGetPidList("PlayerIds")!.Count, answer.SafeGetPidList("Scores")!.Count);
            // Turns the ids into positions in the list of players. An id that isn't in it would
            // become -1 and fail the comparison.
            return answer.SafeGetPidList("PlayerIds")!.Select(id => players.FindIndex(other => other.Id == id));
        }

        Dictionary<string, object?> Board(Dictionary<string, object?> rest, string level = "1") =>
            new(rest) { ["LeaderboardName"] = "recent_level", ["LeaderboardParams"] = new Dictionary<string, object?> { ["LEVEL_NAME"] = level } };
    }

    private static byte[] Draw(int width, int height)
    {
        // A single colour stays the same when scaled, so a test can check any pixel regardless of
        // the scaling method.
        using var bitmap = new SKBitmap(width, height);
        bitmap.Erase(SKColors.Gray);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>Adds a gamma chunk, which would change how the picture looks.</summary>
    private static byte[] WithGamma(byte[] png)
    {
        // The chunk's type and its four data bytes. 0x000186A0 is 100,000, which PNG defines as a
        // gamma of 1.0.
        byte[] part = [.. "gAMA"u8, 0, 1, 0x86, 0xA0];
        // PNG protects each chunk with a CRC-32 over type and data, but not over the length. A
        // wrong one could make a decoder reject the picture or skip the chunk.
        uint check = uint.MaxValue;
        foreach (byte value in part)
        {
            check ^= value;
            for (int bit = 0; bit < 8; bit++)
            {
                // The multiplication replaces a branch: the polynomial is applied only if the bit
                // shifted out is 1.
                check = (check >> 1) ^ ((check & 1) * 0xEDB88320);
            }
        }

        check = ~check;
        // The first 33 bytes are the signature (8) and the complete header chunk (4 + 4 + 13 + 4 =
        // 25). The new chunk goes right behind them, as gamma must precede the image data. Its
        // length and checksum are written with the highest byte first.
        return [.. png[..33], 0, 0, 0, 4, .. part, (byte)(check >> 24), (byte)(check >> 16), (byte)(check >> 8), (byte)check, .. png[33..]];
    }

    /// <summary>
    /// Asks as one player for the profile of another. The results are keyed by the id as text, so a
    /// profile missing from the reply fails here.
    /// </summary>
    private static async Task<Dictionary<string, object?>> See(TestPlayer player, TestPlayer other) =>
        (await player.Ask("ResolveProfiles", ("PlayerIds", new[] { other.Id }))).RawResponse.SafeGetDict("Results")!.SafeGetDict(other.Id.ToString())!;

    /// <summary>Returns an empty text if the services refuse.</summary>
    private static async Task<string> SignUrl(TestPlayer player, string action, long? subject = null)
    {
        using var client = new HttpClient();
        var answer = await player.Game.Do(async () =>
        {
            // The storage client gets the player's current session tokens before each request, so
            // a call doesn't depend on an earlier one.
            await player.Game.Storage.Init(GameConstants.AppId, player.Game.Accounts.GameSessionToken, player.Game.Accounts.UserSessionToken, "1.0.000", "device", false);
            // Without a subject an empty text is sent, which the callers use for the player's own
            // picture.
            return await player.Game.Storage.GetSignedUrl(new(Enum.Parse<SignedUrlAction>(action), "ProfilePicture", "profile_picture", subject?.ToString() ?? ""));
        });
        return answer?.FullUrl ?? "";
    }
}

/*
 * Follows one new player through several simulated days in a team of bots: finding and joining it,
 * watching its requests for help, and getting help with a request of her own. The bots act in the
 * running services, so the test moves the clock with Pass and then checks the outcome, if
 * necessary repeatedly with Until. Roster, Requests and Mine read the current state from a fresh
 * Team/Refresh each time, because earlier answers don't change.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>What a player finds who doesn't know anyone.</summary>
public sealed class TeamBotsTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_new_player_finds_a_team_of_bots_that_asks_for_help_and_gives_it()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var line = await TestSocket.Open(ana);
        Dictionary<string, object?>? found = null;
        // The teams of bots may not be there right after the start, so this asks until one with
        // recent requests is recommended. The condition also stores that team for the steps below.
        await Until(async () => (found = (await ana.Ask("Team/Recommend", ("Level", 1), ("Count", 100))).RawResponse.SafeGetList("Results")!
            .Cast<Dictionary<string, object?>>().FirstOrDefault(team => team.SafeGetInt("WeeklyRequestVolume") > 0)) is not null);
        Assert.True(found!.SafeGetInt("TotalProgressionScore") > found!.SafeGetInt("MemberCount"));
        Assert.Equal(0, (await ana.Ask("Team/Join", ("TeamId", found!.SafeGetLong("TeamId")), ("Level", 1))).ErrorCode);

        await ana.Ask("League/Register");
        var roster = await Roster(ana);
        long bot = roster[0].SafeGetLong("PlayerId");
        var profile = (await ana.Ask("ResolveProfiles", ("PlayerIds", new[] { bot }))).RawResponse.SafeGetDict("Results")!.SafeGetDict(bot.ToString())!;
        Assert.Equal((found!.SafeGetLong("TeamId"), found!["TeamEmblem"]), (profile.SafeGetLong("GuildId"), profile["GuildEmblem"]));

        // Over several days, there is sometimes a request to help with, but never too many.
        var open = new List<int>();
        // Nine rounds, from hour 0 to hour 64. Ana scores in each of them, so she remains an
        // active player.
        for (int hour = 0; hour < 72; hour += 8)
        {
            await ana.Ask("League/IncrementScore", ("Amount", 50), ("AdToken", $"{hour}"));
            await Pass(TimeSpan.FromHours(8));
            // Counts the requests of the other members that still lack helpers.
            open.Add((await Roster(ana)).Where(member => member.SafeGetLong("PlayerId") != ana.Id).SelectMany(Requests)
                .Count(request => request.SafeGetList("Clickers")!.Count < request.SafeGetInt("ClickerMax")));
        }

        // Only the average is limited, as there may be no open request at a single moment. Over
        // nine rounds, this allows 5 to 54 in total.
        Assert.InRange(open.Average(), 0.5, 6);

        Assert.Equal(0, (await ana.Ask("Team/CreateRequest", ("RequestType", "CoinRequest"))).ErrorCode);
        await Pass(TimeSpan.FromMinutes(2));
        await Until(async () => (await Mine(ana)).SafeGetList("Clickers")!.Count == 1);
        await Pass(TimeSpan.FromHours(12));
        // Help arrives gradually: one helper after two minutes, and three within the next twelve
        // hours.
        await Until(async () => (await Mine(ana)).SafeGetList("Clickers")!.Count == 3);

        // Claimed help is still listed for some days, because the response may have been lost.
        long helper = ((Dictionary<string, object?>)(await Mine(ana)).SafeGetList("Clickers")![0]!).SafeGetLong("PlayerId");
        Assert.Equal(0, (await ana.Ask("Team/ClaimRequest", ("RequestId", (await Mine(ana)).SafeGetString("UniqueId")), ("ClickingPlayer", helper))).ErrorCode);
        await Pass(TimeSpan.FromDays(2));
        Assert.Contains((await Mine(ana)).SafeGetList("Clickers")!.Cast<Dictionary<string, object?>>(), help => help.SafeGetLong("PlayerId") == helper && help.SafeGetBool("Claimed"));
    }

    private static async Task<List<Dictionary<string, object?>>> Roster(TestPlayer player) =>
        [.. (await player.Ask("Team/Refresh")).RawResponse.SafeGetDict("NewTeam")!.SafeGetList("Roster")!.Cast<Dictionary<string, object?>>()];

    private static IEnumerable<Dictionary<string, object?>> Requests(Dictionary<string, object?> member) =>
        member.SafeGetList("OutstandingRequests")!.Cast<Dictionary<string, object?>>();

    /// <summary>
    /// Single throws unless the player has exactly one request, so this can only be used after
    /// Team/CreateRequest has succeeded.
    /// </summary>
    private static async Task<Dictionary<string, object?>> Mine(TestPlayer player) =>
        (await Roster(player)).Where(member => member.SafeGetLong("PlayerId") == player.Id).SelectMany(Requests).Single();

    /// <summary>
    /// Moving the clock does nothing by itself. The real delay gives the services time to notice
    /// the new date and let the bots act.
    /// </summary>
    private async Task Pass(TimeSpan time)
    {
        backend.Time.Ahead += time;
        await Task.Delay(1500);
    }

    /// <summary>
    /// Tries for about ten seconds, plus the time the requests take. The condition is evaluated
    /// once more at the end, so it must be harmless to repeat.
    /// </summary>
    private static async Task Until(Func<Task<bool>> condition)
    {
        for (int i = 0; i < 100 && !await condition(); i++)
        {
            await Task.Delay(100);
        }

        Assert.True(await condition());
    }
}

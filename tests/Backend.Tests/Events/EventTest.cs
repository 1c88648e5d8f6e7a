using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class EventTest(TestBackend backend) : IClassFixture<TestBackend>, IDisposable
{
    private const int Refused = 1002;
    private const int Most = 15_000;

    public void Dispose() => backend.Time.Ahead = default;

    [Fact]
    public async Task There_is_always_a_team_event_and_another_to_come_that_games_understand()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        await ana.Game.MakePlayer();
        var seen = new HashSet<long>();
        for (int day = 0; day < 28; day++)
        {
            var now = backend.Time.GetUtcNow().UtcDateTime;
            var answer = await ana.Game.EnterSocial();
            ana.Game.App.Do(() =>
            {
                int told = answer.RawResponse.SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!.Count;
                var events = new EventManager(ana.Game.Social);
                events.Init(answer, new Clock(now));
                var running = events.CurrentActiveEvents.ToList();
                var coming = events.UpcomingEvents.ToList();
                Assert.Equal(told, running.Count + coming.Count);
                Assert.Equal(running.Single().EndsOn, coming.First().StartsOn);
                Assert.NotEqual(running[0].Configuration.Scope.Type, coming[0].Configuration.Scope.Type);
                Assert.All(running, timed => Assert.Equal(12, timed.Configuration.Rewards.GetRewardForPosition(0)!.Rewards.Single().GrantAmount));
                seen.UnionWith(running.Select(timed => timed.UniqueId));
            });
            backend.Time.Ahead += TimeSpan.FromDays(1);
        }

        Assert.InRange(seen.Count, 4, 5);
    }

    [Fact]
    public async Task Points_count_once_for_the_team_and_win_the_same_prize_however_often_it_is_asked_for()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var timed = GoTo("TeamEventTotal", await ana.Game.EnterSocial());
        long team = (await ana.Ask("Team/Create", ("TeamName", "Event owls"), ("Emblem", "owl"), ("JoinPolicy", 0))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        Assert.Equal(Refused, (await Earn(ana, timed, 4000, "early")).ErrorCode);
        foreach (var player in new[] { ana, ben })
        {
            var state = (await player.Ask("Event/EventRegister", ("EventId", timed.Id))).RawResponse.SafeGetDict("UpdatedState")!;
            Assert.Single(state.SafeGetList("ActiveEventState")!);
        }

        Assert.Equal(4000, (await Earn(ana, timed, 4000, "one")).RawResponse.SafeGetInt("Score"));
        Assert.Equal(9000, (await Earn(ana, timed, 5000, "two")).RawResponse.SafeGetInt("Score"));
        Assert.Equal(9000, (await Earn(ana, timed, 4000, "one")).RawResponse.SafeGetInt("Score"));
        foreach (int amount in new[] { -5, 0, Most + 1 })
        {
            Assert.Equal(Refused, (await Earn(ana, timed, amount, "bad")).ErrorCode);
        }

        // Who is in no team has nobody to play for, until he joins one; then his points go where he goes.
        Assert.Equal(Refused, (await Earn(ben, timed, 3000, "alone")).ErrorCode);
        await ben.Ask("Team/Join", ("TeamId", team), ("Level", 1));
        await Earn(ben, timed, 3000, "together");
        Assert.Equal([(ana.Id, 9000), (ben.Id, 3000)], await Table(ana, timed, "UpdatedLeaderboard"));
        Assert.Contains((team, 12_000), await Table(ana, timed, "UpdatedTeamLeaderboard"));
        await ben.Ask("Team/Leave");
        long other = (await ben.Ask("Team/Create", ("TeamName", "Event foxes"), ("Emblem", "fox"), ("JoinPolicy", 0))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        await Earn(ben, timed, 500, "moved");
        var teams = await Table(ana, timed, "UpdatedTeamLeaderboard");
        Assert.Contains((team, 9000), teams);
        Assert.Contains((other, 3500), teams);
        Assert.Equal(teams.OrderByDescending(place => place.Points), teams);

        Assert.Equal(Refused, (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).ErrorCode);
        backend.Time.Ahead += TimeSpan.FromSeconds(timed.EndsOn + 200) - (backend.Time.GetUtcNow() - DateTimeOffset.UnixEpoch);
        Assert.Equal(Refused, (await Earn(ana, timed, 4000, "late")).ErrorCode);
        var prize = (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse;
        int place = (await Table(ana, timed, "UpdatedTeamLeaderboard")).FindIndex(line => line.Id == team);
        Assert.Equal((place, true), (prize.SafeGetInt("Rank"), prize.ContainsKey("PrizeTier")));
        await ana.Ask("Team/Leave");

        // The last one has left: the team is no more, but its place was won.
        int won = (await Table(ben, timed, "UpdatedTeamLeaderboard")).FindIndex(line => line.Id == other);
        await ben.Ask("Team/Leave");
        Assert.Equal(won, (await ben.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse.SafeGetInt("Rank"));
        backend.Time.Ahead += TimeSpan.FromDays(28);
        await ana.Game.Identify();
        Assert.Contains(timed.Id, Known(await ana.Game.EnterSocial()));
        Assert.Equal(place, (await ana.Ask("Event/ClaimRewards", ("EventId", timed.Id))).RawResponse.SafeGetInt("Rank"));
        backend.Time.Ahead += TimeSpan.FromDays(3);
        await ana.Game.Identify();
        Assert.DoesNotContain(timed.Id, Known(await ana.Game.EnterSocial()));
    }

    /// <summary>Goes ahead to the next event of a type.</summary>
    private (long Id, long EndsOn, string Score) GoTo(string type, InitSocialResult entrance)
    {
        var next = entrance.RawResponse.SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!.Cast<Dictionary<string, object?>>()
            .First(raw => raw.SafeGetDict("Configuration")!.SafeGetDict("Scope")!.SafeGetDict("League")!.SafeGetString("Type") == type);
        var wait = DateTimeOffset.FromUnixTimeSeconds(next.SafeGetLong("StartsOn") + 3600) - backend.Time.GetUtcNow();
        backend.Time.Ahead += wait > TimeSpan.Zero ? wait : TimeSpan.Zero;
        return (next.SafeGetLong("UniqueId"), next.SafeGetLong("EndsOn"), next.SafeGetDict("Configuration")!.SafeGetDict("Scoring")!.SafeGetString("PrimaryScoreName"));
    }

    private static Task<InitSocialResult> Earn(TestPlayer player, (long Id, long EndsOn, string Score) timed, int amount, string receipt) =>
        player.Ask("Event/IncrementScore", ("EventId", timed.Id), ("Amount", amount), ("AdToken", receipt), ("ScoreName", timed.Score));

    private static async Task<List<(long Id, int Points)>> Table(TestPlayer player, (long Id, long EndsOn, string Score) timed, string name) =>
    [
        .. (await player.Ask("Event/RefreshEventLeaderboard", ("EventId", timed.Id))).RawResponse.SafeGetDict(name)!.SafeGetList("Scores")!
            .Cast<Dictionary<string, object?>>().Select(line => (line.SafeGetLong("PlayerId"), line.SafeGetInt("Score"))),
    ];

    private static IEnumerable<long> Known(InitSocialResult entrance) => entrance.RawResponse.SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!
        .Cast<Dictionary<string, object?>>().Select(raw => raw.SafeGetLong("UniqueId"));

    private sealed class Clock(DateTime now) : ITimeProvider
    {
        public DateTime GetGameTime() => now;
    }
}

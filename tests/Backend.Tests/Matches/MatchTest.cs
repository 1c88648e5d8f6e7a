using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class MatchTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task APlayerFindsAnotherAndTheyPlay()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address, "Bénédict");
        var found = await ana.Game.Do(() => ana.Game.Social.PostCommand(new ServiceCommand<ProfilesReply>("Search")
        {
            Query = new() { ["SearchAction"] = "FindPlayer" },
            Arguments = new() { ["SearchType"] = "ByScreenName", ["QueryArgs"] = new Dictionary<string, object?> { ["SearchTerm"] = "benedict" }, ["Count"] = 100 },
            Read = (reply, json) => reply.Profiles = ProfileManager.ReadProfiles(json.SafeGetDict("SearchResults")),
        }));
        Assert.Equal([ben.Id], found.Profiles.Keys);

        var match = await ana.AskForMatch("Match/CreateCustomMatch", ("OpponentPlayerId", ben.Id), ("Format", "Default"), ("Source", "find_friend"));
        Assert.Empty(await ben.Refresh());
        match = await ana.Start(match);
        Assert.Equal(0, (await ana.Play(match, 500)).ErrorCode);
        match = (await ben.Refresh())[match.SafeGetString("UniqueId")];
        Assert.Equal(("InProgress", ben.Id, 1L), (match["Status"], match["ActivePlayer"], match["TurnCount"]));
        Assert.Equal(0, (await ben.Play(match, 700)).ErrorCode);
        match = (await ana.Refresh())[match.SafeGetString("UniqueId")];
        Assert.Equal([500, 700], TestPlayer.ReadRecord(match).Players.Select(player => player.Score));
        await ana.Play(match, 4500, "Match/CompleteMatch");
        match = (await ben.Refresh())[match.SafeGetString("UniqueId")];
        Assert.Equal(("Complete", ana.Id), (match["Status"], match.SafeGetPidList("WinningPlayers")!.Single()));
    }
}

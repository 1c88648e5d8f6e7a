/*
 * Feeds one startup response to a fresh EventManager and checks that the leaderboards in it can be
 * read straight after Init, with no further request.
 */
namespace Studio.Game.Tests;

/// <summary>The events that the services send when the game starts.</summary>
public sealed class EventManagerTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Leaderboards_sent_at_startup_are_available_immediately()
    {
        // Event 1 puts player 7 second, so the zero-based position is 1. Event 2 has no scores and
        // gives null, the bare text is passed over, and event 3 has an empty list, so its position
        // comes from MyPosition.
        const string entrance = """
            {"EventInit":{
              "MyEventState":{"Registered":true,"ParticipantId":7,"PlayerId":7},
              "Catalog":{"ActiveEvents":[]},
              "Leaderboards":[{"EventId":1,"Scores":[{"PlayerId":8,"Score":90},{"PlayerId":7,"Score":50}]},{"EventId":2},"none",{"EventId":3,"MyPosition":120,"Scores":[]}],
              "TeamLeaderboards":[{"EventId":1,"Scores":[{"PlayerId":20,"Score":900}]}]}}
            """;
        var events = new EventManager(new SocialManager());
        events.Init(new InitSocialResult { RawResponse = Json.ReadObject(entrance)! }, ServiceLocator.Time);

        Assert.True(events.Enabled);
        Assert.Equal((1, 50), (events.GetLeaderboard(1)!.GetMyPosition(), events.GetLeaderboard(1)!.Me!.Score));
        Assert.Null(events.GetLeaderboard(2));
        Assert.Equal(120, events.GetLeaderboard(3)!.GetMyPosition());
        Assert.Equal(900, events.GetTeamLeaderboard(1)!.Members.Single().Score);
    }
}

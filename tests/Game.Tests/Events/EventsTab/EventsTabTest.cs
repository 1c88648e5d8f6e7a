namespace Studio.Game.Tests;

/// <summary>The events tab and the badge on its button, in the whole game with its services.</summary>
public sealed class EventsTabTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public EventsTabTest()
    {
        // Half an hour before the end of a score event. The next one follows immediately.
        _time.GoToRound(days: 3, daysIn: 3 - (0.5 / 24));
        _game = new StartedGame(time: _time);
    }

    private bool HasDot => _game.Find<LobbyScreenView>().EventsTabButton!.BadgeContainer!.ActiveSelf;

    private List<string?> Cards => [.. _game.FindAll<ScoreEventCarouselItem>().Select(card => card.Kind.State)];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_events_tab_shows_a_badge_once_a_day_while_a_free_match_is_available()
    {
        _game.StartAtHome(matches: 12);

        // The tab has just been unlocked.
        Assert.True(HasDot);
        _game.Tap("EventsTabButton");
        _game.WaitUntil(() => Cards.Count == 1, 20, "There is no event");
        string? ended = Cards[0];

        // An open tab is updated when the next event starts.
        _time.Ahead += TimeSpan.FromMinutes(31);
        _game.Run(31 * 60);
        _game.WaitUntil(() => Cards.Count == 1 && Cards[0] != ended, 20, "The next event does not show");
        _game.Tap("HomeTabButton");
        Assert.False(HasDot);

        Return();
        Assert.True(HasDot);
        _game.Tap("EventsTabButton");
        _game.Run(1);
        _game.Tap("HomeTabButton");
        _game.Run(1);
        Assert.False(HasDot);

        // Without a free match, there is no badge.
        var kind = ScoreEventManager.All.First(events => events.HasFreePlay).Kind;
        _game.OpenEvent<ScoreEventScreenView>(
            kind.Card,
            () => _game.FindAll<ScoreEventCarouselItem>().First(card => card.Kind.State == kind.Name).SceneObject);
        _game.Tap("PlayButton");
        _game.WaitForTable();
        _game.FinishScoreMatch(kind.MatchId, 5000);
        Return();
        Assert.False(HasDot);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Restarts the game a day later.</summary>
    private void Return()
    {
        _game.Reopen();
        _time.Ahead += TimeSpan.FromHours(24.1);
        _game.Start();
        _game.GoHome();
    }
}

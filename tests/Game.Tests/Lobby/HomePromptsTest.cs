namespace Studio.Game.Tests;

/// <summary>What the home screen shows automatically, and when it shows nothing.</summary>
public sealed class HomePromptsTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public HomePromptsTest() => _game = new StartedGame(time: _time);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_prize_that_nobody_can_open_without_a_line_does_not_silence_the_news()
    {
        _time.GoToRound(days: 7, daysIn: 1);
        _game.StartAtHome(matches: 12);
        _game.WaitUntil(() => WeekEventManager.Current is { HasStarted: true }, 20, "There is no event");

        // The album's introduction is shown first.
        _game.ComeAgain();
        _game.GoHome();
        for (int wins = 0; wins < 15; wins++)
        {
            _game.Do(() => GameEventManager.KeepPoints(WeekEventManager.Current!.UniqueId, 1).WrapErrors());
        }

        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "Wins are lost");
        _game.IsOnline = false;
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed = 31);
        _game.ComeAgain();

        _game.WaitUntil(() => _game.Top is LetrixNewFeatureDialog or FeatureUnlockedDialog or AchievementsNewFeatureDialog or ChestHelpDialog, 30, "Nothing new is announced");
    }

    [Fact]
    public void Who_plays_no_matches_any_more_but_words_hears_of_something_new_after_some_days()
    {
        _time.GoTo(DayOfWeek.Monday);
        BeginWithNews();
        _game.Do(ServiceLocator.FtueUnlockingFeaturesManager.MarkNewsHeard);
        _game.Restart(typeof(FeatureUnlockedDialog));
        Assert.Null(_game.Top);

        _time.Ahead += TimeSpan.FromDays(4);
        _game.Restart(typeof(FeatureUnlockedDialog));
        Assert.IsType<FeatureUnlockedDialog>(_game.Top);
    }

    [Fact]
    public void Offers_wait_until_news_that_has_waited_is_told()
    {
        BeginWithNews();
        _game.HasPrompts = true;
        _game.Engine.Clock.Advance(300);
        _game.ComeAgain();
        Assert.IsType<FeatureUnlockedDialog>(_game.Top);
        Assert.False(_game.Do(() => InterstitialPlanner.IsCoolingDown));

        _game.GoHome();
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed += 2);
        _game.ComeAgain();
        Assert.True(_game.Do(() => InterstitialPlanner.IsCoolingDown), "No offer or reminder comes at all");
    }

    /// <summary>Opens the home screen for a player who has continued to play since a feature unlocked that still has to be announced.</summary>
    private void BeginWithNews()
    {
        _game.StartAtHome(matches: 20);
        _game.MakeNewsOnly("");
        _game.Do(() =>
        {
            GameState.Player.PlayerStats.GamesPlayed++;
            GameState.Player.Flags["has_seen_letrix_new_feature"] = GameState.Player.Flags["has_seen_achievements_new_feature"] = 1;
            FtueUnlockingFeaturesManager.GetState(GameState.Player).NewDialogSeenCountByFeatureEtid.Remove(KnownETs.FeatureDecoration);
        });
    }
}

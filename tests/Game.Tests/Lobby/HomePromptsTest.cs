namespace Studio.Game.Tests;

/// <summary>What home tells the player by itself, and when it keeps silent.</summary>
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

        // The album is introduced first.
        _game.ComeAgain();
        _game.GoHome();
        for (int wins = 0; wins < 15; wins++)
        {
            _game.Do(() => GameEventManager.KeepPoints(WeekEventManager.Current!.UniqueId, 1).WrapErrors());
        }

        _game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 20, "Wins are lost");
        _game.IsOnline = false;
        _game.Do(() => GameState.Player.PlayerStats.GamesPlayed = 14);
        _game.ComeAgain();

        _game.WaitUntil(() => _game.Top is LetrixNewFeatureDialog or FeatureUnlockedDialog or AchievementsNewFeatureDialog or ChestHelpDialog, 30, "Nothing new is announced");
    }
}

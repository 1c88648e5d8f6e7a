using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The home screen updates its cards every second. If nothing has changed, nothing must be drawn.</summary>
public sealed class LobbyAtRestTest
{
    private const int Frames = 1200;

    /// <summary>A response from the services may arrive during the test. Drawing once a second would take 20 frames.</summary>
    private const int MostDrawn = 5;

    [Fact]
    public void The_idle_home_screen_is_redrawn_only_when_a_text_changes()
    {
        // In the first minute of an hour, the cards count down the seconds. At this time only a hidden text does, which must not cause any drawing.
        var time = new Calendar();
        time.GoTo(DayOfWeek.Tuesday, hour: 7.5);
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 42);
        game.WaitUntil(() => ScoreEventManager.All.Any(events => events.Active is not null) && RankingChallengeManager.IsActive && WeekEventManager.Current is not null, 20, "There are no events");
        game.FinishMatch(5100, 4000);
        game.GoHome();

        // Disable what moves on purpose: the carousel, and animations such as the shine on a button.
        game.Do(() => game.Find<LobbyCarouselView>().TimeToAutoScroll = game.Find<LobbyCarouselView>().TimeToAutoScrollFirst = float.MaxValue);
        foreach (var clip in game.Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<ClipPlayer>(true)).ToArray())
        {
            clip.Enabled = false;
        }

        game.WaitUntil(() => GameState.Player.EventPointsDue.Count == 0, 40, "The points do not arrive");
        game.Engine.FramesPerDrawing = 1;
        game.Run(5);

        // Rewards of the match may still be moving.
        for (int drawn = -1, tries = 0; drawn != game.Host.FramesDrawn && tries < 20; tries++)
        {
            drawn = game.Host.FramesDrawn;
            game.Run(0.5);
        }

        var idle = new List<int>();
        string texts = ReadTexts(game);
        for (int frame = 0; frame < Frames; frame++)
        {
            int drawn = game.Host.FramesDrawn;
            game.Run(1 / 60.0);
            string now = ReadTexts(game);
            if (game.Host.FramesDrawn != drawn && now == texts)
            {
                idle.Add(frame);
            }

            texts = now;
        }

        Assert.True(idle.Count <= MostDrawn, $"{idle.Count} of {Frames} frames were drawn for nothing: {string.Join(' ', idle)}");
    }

    private static string ReadTexts(StartedGame game) => string.Join('\n', game.FindAll<Label>().Select(label => label.Text));
}

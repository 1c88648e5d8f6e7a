using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A new player does what the fox says, and nothing else.</summary>
public sealed class FirstMatchTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static GameScreenView? Screen => ServiceLocator.UI.ActiveScene?.GetActiveScreenView() as GameScreenView;

    private static int Step => GameState.Player.GetFlag(MatchTutorials.MainFlag, 0);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_match_can_be_played_by_following_the_hand_also_when_it_is_left_at_every_step(bool isLeft)
    {
        _game.Start();
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitUntil(() => Screen is { State: ScreenState.Shown });
        string id = GameState.Player.LocalMatches.Keys.Single();
        var left = new HashSet<int>();
        for (int i = 0; i < 400 && Step >= 0; i++)
        {
            if (isLeft && IsAsked() && left.Add(Step))
            {
                _game.Game.Do(() => Screen!.Back());
                _game.WaitUntil(() => ServiceLocator.UI.ActiveScene?.GetActiveScreenView() is { State: ScreenState.Shown, Scene.InputEnabled: true } and not GameScreenView);
                _game.Game.Do(() => ServiceLocator.Zomper.PlayMatch(id, "test", simulateLookingForOpponent: false).WrapErrors());
                _game.WaitUntil(() => Screen is { State: ScreenState.Shown });
            }

            Follow();
            _game.Game.Advance(0.25);
        }

        Assert.Equal(-1, Step);
        var turns = GameState.Player.LocalMatches[id].GameState.Turns.Where(turn => turn.PlayerId == GameState.Player.Id);
        Assert.Equal([450, 1650], turns.Select(turn => turn.Score));
        Assert.Empty(_game.Errors);
    }

    private static bool IsAsked() =>
        Screen?.TutorialContainer is { } layer && (layer.TapCatcher.ActiveInHierarchy || layer.Hand.SceneObject.ActiveInHierarchy);

    private void Follow()
    {
        if (IsAsked())
        {
            var layer = Screen!.TutorialContainer;
            Tap(layer.TapCatcher.ActiveInHierarchy ? Vector3.Zero : layer.Hand.Position);
        }
    }

    private void Tap(Vector3 place)
    {
        var (scale, origin) = _game.Engine.View;
        var pixel = new Vector2(origin.X + place.X * scale, origin.Y - place.Y * scale);
        _game.Host.Post(new HostEvent(HostEventKind.PointerDown, 1, pixel));
        _game.Host.Post(new HostEvent(HostEventKind.PointerUp, 1, pixel));
    }
}

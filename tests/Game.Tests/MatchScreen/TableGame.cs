/*
 * Wraps a StartedGame so that tests can open a match and touch its table as a player would. Start
 * comes first, then StartTurn prepares a bot match whose id is given to Open, and Leave returns to
 * another screen. These steps wait on Shown, so the next tap meets a screen that accepts input.
 * Taps are converted from scene to pixel positions and posted to the host as pointer events.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The started game with a match on its screen, and a hand that taps there.</summary>
internal sealed class TableGame(StartedGame? other = null, TimeProvider? time = null, string? address = null) : IDisposable
{
    public StartedGame Started { get; } = new(other, time: time, address: address);

    /// <summary>
    /// Null during transitions and while input is disabled, even if a screen view already exists.
    /// </summary>
    private static ScreenView? Shown =>
        ServiceLocator.UI.ActiveScene?.GetActiveScreenView() is { State: ScreenState.Shown, Scene.InputEnabled: true } view ? view : null;

    /// <summary>Starts the game and waits for its first screen.</summary>
    public void Start()
    {
        Started.Start();
        Started.WaitUntil(() => Shown is not null && !MainGame.Instance.LoadingScreen.SceneObject.ActiveSelf);
    }

    public GameScreenView? Screen => ServiceLocator.UI.ActiveScene?.GetActiveScreenView() as GameScreenView;

    public GameScreenView Table => Screen!;

    /// <summary>A match against a bot, whose turn of the player is under way.</summary>
    public (string Id, PlayerTurnState Turn) StartTurn(Action<PlayerTurnState> prepare) => Started.Game.Do(() =>
    {
        string id = ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "table", 0, -1, "", "", 0, "classic").Result!;
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(id, GameState.Player);
        // The status is set before prepare runs, so a test can still replace it.
        turn.Status = PlayerTurnStatus.TurnStarted;
        prepare(turn);
        return (id, turn);
    });

    public void Open(string matchId)
    {
        Started.Game.Do(() => ServiceLocator.Zomper.PlayMatch(matchId, "test", simulateLookingForOpponent: false).WrapErrors());
        WaitForTable();
    }

    public void WaitForTable() => Started.WaitUntil(() => Shown is GameScreenView);

    public void Leave()
    {
        Started.Game.Do(() => Screen!.Back());
        // Null is excluded too, since the transition away from the table isn't a screen yet.
        Started.WaitUntil(() => Shown is not (null or GameScreenView));
    }

    /// <summary>Taps on the middle of something with so many fingers at once.</summary>
    public void Tap(SceneObject target, int fingers = 1)
    {
        var corners = target.Transform.WorldCorners();
        TapAt((corners[0] + corners[2]) / 2, fingers);
    }

    public void TapAt(Vector3 place, int fingers = 1)
    {
        var (scale, origin) = Started.Engine.View;
        // Pixels count downwards while the scene counts upwards. With a scale of 0.5 and the
        // origin at (270, 480), the place (100, 200) becomes (320, 380).
        var pixel = new Vector2(origin.X + place.X * scale, origin.Y - place.Y * scale);
        // All fingers go down before the first is lifted, so they overlap as a real multi-touch
        // does.
        foreach (var kind in new[] { HostEventKind.PointerDown, HostEventKind.PointerUp })
        {
            for (int finger = 1; finger <= fingers; finger++)
            {
                Started.Host.Post(new HostEvent(kind, finger, pixel));
            }
        }

        Started.Game.Advance(0.25);
    }

    public void Dispose() => Started.Dispose();
}

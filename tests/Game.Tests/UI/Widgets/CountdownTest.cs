/*
 * Checks when countdowns call back and how often they cause a drawing. Both tests attach
 * countdowns to bare labels on the scene canvas, then let time pass with Run.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class CountdownTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Lists start countdowns while they are being drawn, and are drawn again when one ends, so a countdown must never end immediately.
    /// </summary>
    [Fact]
    public void An_already_expired_countdown_ends_only_after_its_caller_has_finished()
    {
        int ended = 0;
        _game.Game.Do(() =>
        {
            var node = new SceneObject("Time");
            node.SetParent(_game.UI.SceneCanvas);
            Countdown.Begin(node.AddComponent<TextLabel>(), GameTime.Now.AddSeconds(-1), () => ended++);
        });
        // No frames were run since Begin, so this proves that Begin itself doesn't call back, even
        // for a time one second past.
        Assert.Equal(0, ended);
        _game.Run(1);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void Countdowns_redraw_the_screen_only_when_a_text_changes()
    {
        _game.Engine.Clock.SetUtcNow(PlayerGame.Start);
        _game.Engine.Ticked += () => ServiceLocator.Time.Update();
        var labels = _game.Game.Do(() => Enumerable.Range(0, 10).Select(i =>
        {
            var node = new SceneObject("Time");
            node.SetParent(_game.UI.SceneCanvas);
            var label = node.AddComponent<TextLabel>();
            // The offsets of 7.3 s give each of the ten labels a different tenth of a second, so
            // their texts change in different frames.
            Countdown.Begin(label, GameTime.Now.AddSeconds(90 + i * 7.3));
            return label;
        }).ToList());
        // ScreenGame sets 10; with 1, drawings can be compared with text changes frame by frame.
        _game.Engine.FramesPerDrawing = 1;
        _game.Run(1);

        int changes = 0;
        int drawn = _game.Host.FramesDrawn;
        string before = Read();
        for (int frame = 0; frame < 300; frame++)
        {
            _game.Run(1 / 60.0);
            // The left operand is read before the assignment on the right, so this compares the
            // previous frame's text with the new one and keeps the new one.
            changes += before == (before = Read()) ? 0 : 1;
        }

        Assert.InRange(changes, 20, 50);
        Assert.Equal(changes, _game.Host.FramesDrawn - drawn);

        string Read() => string.Join('|', labels.Select(label => label.Text));
    }
}

/*
 * Checks how a dialog opens, closes and decides which taps and keys ask it to close. Make builds a
 * dialog from a curtain, a box and a close call, and returns a clone whose opening animation is
 * just beginning. The close call goes to Asked, which counts the requests and then starts the
 * closing animation. Tests that tap a dialog first let time pass, because a dialog that has just
 * opened ignores taps.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class DialogMotionTest
{
    [Fact]
    public void Opening_and_closing_a_dialog_is_animated_and_can_be_awaited()
    {
        using var stage = new Stage();
        var dialog = Make(stage);
        Assert.Equal((0.8f, 0, 0), (dialog.Box.LocalScale.X, dialog.Box.SceneObject.GetComponent<CanvasGroup>()!.Alpha, dialog.Curtain!.Alpha));
        float largest = 0;
        // Running single frames makes the overshoot visible: the box grows from 0.8 to slightly
        // more than 1 before it settles at 1.
        while (!dialog.Opened.IsCompleted)
        {
            stage.App.Frame();
            largest = MathF.Max(largest, dialog.Box.LocalScale.X);
        }

        Assert.InRange(largest, 1.01f, 1.1f);
        Assert.Equal((1, 1, 1), (dialog.Box.LocalScale.X, dialog.Box.SceneObject.GetComponent<CanvasGroup>()!.Alpha, dialog.Curtain.Alpha));
        int drawn = stage.Host.FramesDrawn;
        stage.App.Frame();
        stage.App.Frame();
        // At most one frame may still be drawn after the animation has ended.
        Assert.InRange(stage.Host.FramesDrawn, drawn, drawn + 1);

        var closed = stage.App.Do(dialog.PlayClose);
        stage.App.RunUntil(closed, 0.3);
        Assert.Equal(0, dialog.Curtain.Alpha);
    }

    [Fact]
    public void Escape_closes_one_dialog_at_a_time_starting_with_the_topmost()
    {
        using var stage = new Stage();
        var lower = Make(stage);
        var upper = Make(stage);
        for (int i = 0; i < 2; i++)
        {
            stage.Host.PostKey(Key.Escape);
            stage.App.Frame();
            // The first Escape gives (0, 1) and the second (1, 1): the upper dialog is already
            // closing and does not take the second key.
            Assert.Equal((i, 1), (lower.GetComponent<Asked>()!.Times, upper.GetComponent<Asked>()!.Times));
        }
    }

    [Fact]
    public void A_dialog_closes_on_a_tap_outside_it_or_on_any_tap_if_configured()
    {
        using var stage = new Stage();
        var dialog = Make(stage);
        var asked = dialog.GetComponent<Asked>()!;
        stage.App.RunFor(0.5);
        stage.Tap(Vector2.Zero);
        Assert.Equal(0, asked.Times);
        // The box is 400 high and reaches 200 above the centre, so a tap at 900 hits only the
        // curtain.
        stage.Tap(new Vector2(0, 900));
        Assert.Equal(1, asked.Times);

        var prizes = Make(stage);
        prizes.ClosesByAnyTap = true;
        stage.App.RunFor(0.5);
        stage.Tap(Vector2.Zero);
        Assert.Equal(1, prizes.GetComponent<Asked>()!.Times);
    }

    [Fact]
    public void The_second_tap_of_a_double_tap_neither_closes_a_new_dialog_nor_presses_its_buttons()
    {
        using var stage = new Stage();
        var dialog = Make(stage);
        int clicks = 0;
        stage.Make<Button>(parent: dialog.Box.SceneObject).Clicked += () => clicks++;
        stage.App.RunFor(0.1);
        stage.Tap(Vector2.Zero);
        // This press begins while the dialog still ignores taps and ends when it no longer does.
        // It is the beginning that counts, so the release closes nothing.
        stage.Press(new Vector2(0, 900));
        stage.App.RunFor(0.3);
        stage.Release(new Vector2(0, 900));
        Assert.Equal((0, 0), (clicks, dialog.GetComponent<Asked>()!.Times));
        stage.Tap(Vector2.Zero);
        stage.Tap(new Vector2(0, 900));
        Assert.Equal((1, 1), (clicks, dialog.GetComponent<Asked>()!.Times));
    }

    /// <summary>
    /// The tests use the clone and not the object built here. Its curtain, box and close call
    /// therefore have to refer to its own parts, or Times would be counted on the wrong Asked.
    /// </summary>
    private static DialogMotion Make(Stage stage)
    {
        var root = new SceneObject("Dialog", null);
        root.Transform.Stretch();
        var asked = root.AddComponent<Asked>();
        var curtain = new SceneObject("Curtain", null);
        curtain.SetParent(root);
        curtain.Transform.Stretch();
        var box = new SceneObject("Box", null);
        box.SetParent(root);
        box.AddComponent<Panel>();
        box.Transform.SizeDelta = new Vector2(600, 400);
        var motion = root.AddComponent<DialogMotion>();
        motion.Curtain = curtain.AddComponent<Panel>();
        motion.Box = box.Transform;
        motion.Close = new LayoutCall { Target = asked, Method = nameof(Asked.OnClose) };
        return root.Clone().GetComponent<DialogMotion>()!;
    }

    private sealed class Asked : Component
    {
        public int Times { get; private set; }

        /// <summary>
        /// Counts before closing starts, and does not wait for the animation.
        /// </summary>
        public void OnClose()
        {
            Times++;
            _ = GetComponent<DialogMotion>()!.PlayClose();
        }
    }
}

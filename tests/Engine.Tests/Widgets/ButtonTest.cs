/*
 * Drives buttons through simulated touches and checks both the click logic and the picture of the
 * press. Each test makes its button on a fresh stage, posts a press, a move or a release, and lets
 * time pass so that the animation can get on. The face's Pressed value runs from 0 (up) to 1
 * (fully down). SampleFlow serves as the target of a click whose task the test ends by hand, which
 * shows how long a button stays busy.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class ButtonTest
{
    [Fact]
    public void A_button_sinks_when_pressed_and_springs_back_after_the_click()
    {
        using var stage = new Stage();
        var button = stage.Make<Button>();
        var face = button.GetComponent<Panel>()!;
        int clicks = 0;
        var heard = new List<string>();
        button.EventId = "play";
        button.Clicked += () => clicks++;
        stage.App.ButtonClicked += b => heard.Add(b.EventId);

        stage.Press(Vector2.Zero);
        stage.App.RunFor(0.1);
        Assert.Equal(1, face.Pressed);
        // Y points up, so content that sinks with the face has a negative offset of the full
        // depth.
        Assert.Equal(-face.Style.Depth, button.Content!.AnchoredPosition.Y);
        Assert.Equal(0, clicks);
        stage.Release(Vector2.Zero);
        Assert.Equal(1, clicks);
        Assert.Equal(["play"], heard);
        // The buffer starts out silent, so a sample other than 0 after mixing shows that the click
        // played a sound.
        var samples = new float[2000];
        stage.App.Audio.Mix(samples);
        Assert.Contains(samples, sample => sample != 0);
        stage.App.RunFor(0.5);
        Assert.Equal((0, 0), (face.Pressed, button.Content.AnchoredPosition.Y));

        // Once the spring has come to rest, running on for 0.2 seconds draws no further frame.
        int drawn = stage.Host.FramesDrawn;
        stage.App.RunFor(0.2);
        Assert.Equal(drawn, stage.Host.FramesDrawn);
    }

    [Fact]
    public void Sliding_the_finger_off_a_button_cancels_the_click()
    {
        using var stage = new Stage();
        var button = stage.Make<Button>();
        button.SetListener(() => Assert.Fail("clicked"));
        stage.Press(Vector2.Zero);
        stage.Move(new Vector2(0, 400));
        stage.Release(new Vector2(0, 400));
        stage.App.RunFor(0.5);
        Assert.Equal(0, button.GetComponent<Panel>()!.Pressed);
    }

    [Fact]
    public void Even_a_very_short_tap_immediately_shows_the_button_being_pressed()
    {
        using var stage = new Stage();
        var face = stage.Make<Button>().GetComponent<Panel>()!;
        // The click is posted at the pixel in the middle of the 1080 x 1920 screen, the same place
        // as Vector2.Zero. Press and release are both waiting when the frame runs, yet the face is
        // already at least 0.3 down.
        stage.Host.PostClick(540, 960);
        stage.App.Frame();
        Assert.InRange(face.Pressed, 0.3f, 1);
        float deepest = 0;
        for (int i = 0; i < 30; i++)
        {
            stage.App.Frame();
            deepest = MathF.Max(deepest, face.Pressed);
        }

        // The face reached the bottom and came all the way up again within 30 frames, although the
        // finger was gone from the start.
        Assert.Equal((1, 0), (deepest, face.Pressed));
    }

    [Fact]
    public void A_button_rises_when_the_finger_slides_off_and_sinks_when_it_returns()
    {
        using var stage = new Stage();
        var button = stage.Make<Button>();
        var face = button.GetComponent<Panel>()!;
        int clicks = 0;
        button.Clicked += () => clicks++;
        stage.Press(Vector2.Zero);
        // Each pair holds the height of the finger and the expected Pressed value: 400 and -400
        // lie off the button, 0 and 20 on it. Leaving twice does not lose the press, so the final
        // release still counts as one click.
        foreach (var (place, pressed) in new[] { (400, 0), (0, 1), (-400, 0), (20, 1) })
        {
            stage.Move(new Vector2(0, place));
            stage.App.RunFor(0.4);
            Assert.Equal(pressed, face.Pressed);
        }

        stage.Release(Vector2.Zero);
        stage.App.RunFor(0.4);
        Assert.Equal((1, 0), (clicks, face.Pressed));
    }

    [Fact]
    public void A_disabled_button_is_pale_and_ignores_clicks()
    {
        using var stage = new Stage();
        var button = stage.Make<Button>();
        int clicks = 0;
        button.Clicked += () => clicks++;
        button.IsInteractable = false;
        stage.Tap(Vector2.Zero);
        // A simulated click obeys IsInteractable just as a tap does.
        button.SimulateClick();
        stage.App.RunFor(0.1);
        Assert.Equal((0, 0), (clicks, button.GetComponent<Panel>()!.Pressed));
        using var picture = stage.Host.Capture();
        var color = picture.GetPixel(540, 960);
        // A pale colour is nearly grey: red and green, and green and blue, differ by less than 40.
        Assert.True(Math.Abs(color.Red - color.Green) < 40 && Math.Abs(color.Green - color.Blue) < 40, $"{color} is not pale");

        button.IsInteractable = true;
        button.SimulateClick();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_copy_of_a_pressed_button_is_not_pressed()
    {
        using var stage = new Stage();
        var flat = stage.Make<Button>();
        flat.GetComponent<Panel>()!.Style = new SurfaceStyle();
        stage.Press(Vector2.Zero);
        stage.App.RunFor(0.1);
        // With this plain style the press shows in the scale of the button, which a copy made at
        // this moment could inherit.
        Assert.True(flat.Transform.LocalScale.X < 0.99f);
        var copy = flat.SceneObject.Clone();
        Assert.Equal(1, copy.Transform.LocalScale.X, 4);
    }

    [Fact]
    public void A_button_ignores_clicks_while_the_task_of_its_last_click_is_running()
    {
        using var stage = new Stage();
        var button = stage.Make<Button>();
        // The click calls Buy by its name, and the button stays busy until the returned task ends.
        var shop = button.SceneObject.AddComponent<SampleFlow>();
        button.Click = new LayoutCall { Target = shop, Method = nameof(SampleFlow.Buy) };
        int told = 0;
        stage.App.ButtonClicked += _ => told++;
        stage.Tap(Vector2.Zero);
        stage.Tap(Vector2.Zero);
        button.SimulateClick();
        // Three attempts give one purchase and one ButtonClicked event, so the application is not
        // told of ignored clicks either.
        Assert.Equal((1, 1, true), (shop.Bought, told, button.IsBusy));

        // A task that fails also ends the busy state. The next frame logs the method name together
        // with the message of the exception.
        shop.Answer.SetException(new IOException("offline"));
        stage.App.Frame();
        Assert.Contains(stage.App.Log.Errors, error => error.Contains("Buy failed: offline", StringComparison.Ordinal));
        stage.App.Log.Errors.Clear();
        // A completed source can't be used again, so the next purchase needs a new one before the
        // tap.
        shop.Answer = new TaskCompletionSource();
        stage.Tap(Vector2.Zero);
        Assert.Equal(2, shop.Bought);

        // Without the call, only the listener set below reacts. Completing the answer ends the
        // second purchase, which would otherwise keep the button busy.
        button.Click = null;
        shop.Answer.SetResult();
        var own = new TaskCompletionSource();
        int clicks = 0;
        button.SetListener(() =>
        {
            clicks++;
            return own.Task;
        });
        stage.Tap(Vector2.Zero);
        stage.Tap(Vector2.Zero);
        Assert.Equal(1, clicks);
    }
}

public sealed class SampleFlow : Component
{
    public int Bought;

    [NotCopied] public TaskCompletionSource Answer = new();

    /// <summary>
    /// The count rises as soon as the method is called, while the task stays open until the test
    /// completes Answer. Calls made before Answer is replaced share one task.
    /// </summary>
    public Task Buy()
    {
        Bought++;
        return Answer.Task;
    }
}

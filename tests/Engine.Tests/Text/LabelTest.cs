/*
 * Checks Label components in a running scene: finding links under a touch, animating letters and
 * counting numbers. Each test opens a Stage, which provides the app and a host whose screen can be
 * captured. Changes to a label are followed by App.Frame before the picture or width is examined.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class LabelTest
{
    [Fact]
    public void A_touch_finds_the_link_under_it_in_rotated_and_scaled_text()
    {
        using var stage = new Stage();
        var holder = new SceneObject("holder");
        holder.Transform.Rotation = 90;
        holder.Transform.LocalScale = new Vector3(2);
        var label = holder.AddComponent<Label>();
        label.Transform.SetSize(new Vector2(400, 60));
        label.Text = "<link=\"https://left\">iiiiii</link><link=\"https://right\">iiiiii</link>";
        // Rotated to the left, the text runs upwards.
        Assert.Equal("https://left", label.LinkAt(new Vector2(0, -30)));
        Assert.Equal("https://right", label.LinkAt(new Vector2(0, 30)));
        // The label reaches 400 * 2 / 2 = 400 units up from its centre, so this point is inside
        // the box but beyond the text.
        Assert.Null(label.LinkAt(new Vector2(0, 390)));
        // LinkAt works without IsTouchable, but the input only finds the object once it's set.
        Assert.Null(stage.App.Input.ObjectAt(Vector2.Zero));
        label.IsTouchable = true;
        Assert.Same(holder, stage.App.Input.ObjectAt(Vector2.Zero));
    }

    [Fact]
    public void Letters_can_be_revealed_one_by_one()
    {
        using var stage = new Stage();
        var label = new SceneObject("label").AddComponent<Label>();
        label.Transform.SetSize(new Vector2(400, 60));
        label.Text = "HH";
        // Shows the given number of letters, renders a frame and counts its bright pixels.
        int Drawn(int letters)
        {
            label.Motion = letter => LetterPose.Rest with { Alpha = letter < letters ? 1 : 0 };
            stage.App.Frame();
            using var picture = stage.Host.Capture();
            return picture.Pixels.Count(pixel => pixel.Red > 200);
        }

        int one = Drawn(1);
        Assert.Equal(0, Drawn(0));
        // Both letters are the same, so two must cover about twice as many pixels as one. Smoothed
        // edges may cause a small difference.
        Assert.InRange(Drawn(2), one * 1.9, one * 2.1);
    }

    [Fact]
    public void A_number_keeps_the_same_width_while_it_counts()
    {
        using var stage = new Stage();
        var label = new SceneObject("label").AddComponent<Label>();
        label.Style = TextSamples.Title;
        // Both ends have five digits, so the width can't change because a digit is added.
        label.CountTo(10000, 19999, 0.5f);
        var widths = new HashSet<float>();
        for (int i = 0; i < 40; i++)
        {
            stage.App.Frame();
            widths.Add(MathF.Round(label.Block.Measure().Width, 2));
        }

        Assert.Equal("19,999", label.Text);
        Assert.Single(widths);
        // Without this check, the test would prove nothing in a font whose digits are equally wide
        // anyway.
        Assert.NotEqual(TextSamples.WidthOf("111", TextSamples.Title), TextSamples.WidthOf("000", TextSamples.Title));
    }
}

/*
 * Opens drop-down lists by tap or by code and checks where the list appears, what a tap or Escape
 * does to it, and which events follow. Positions are measured from the centre of the screen with Y
 * pointing up, except in PostClick, which takes pixels from the top left.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class DropDownTest
{
    [Fact]
    public void The_options_open_above_everything_else_and_a_tap_selects_one()
    {
        using var stage = new Stage();
        var choice = stage.Make<DropDown>(500, 96);
        choice.Options = ["One", "Two", "Three"];
        var told = new List<int>();
        choice.Changed += told.Add;
        choice.Index = 1;
        Assert.Equal("Two", choice.Label.Text);
        var cover = new SceneObject("Cover");
        cover.AddComponent<Panel>();
        cover.Transform.Stretch();
        cover.SetActive(false);

        stage.Tap(Vector2.Zero);
        // The full-screen cover appears after the list has opened, yet the tap below still has to
        // reach the option.
        cover.SetActive(true);
        stage.App.RunFor(0.3);
        var third = choice.View.SceneObject.GetComponentsInChildren<Button>().Last();
        Assert.Equal("Three", third.GetComponentInChildren<Label>()!.Text);
        var place = third.Transform.Position;
        Assert.InRange(place.Y, -400, -100);
        stage.Tap(new Vector2(place.X, place.Y));
        Assert.False(choice.IsOpen);
        Assert.Equal(("Three", 2), (choice.Chosen, choice.Index));
        // Setting Index in code raises Changed just as a tap does, hence the 1 before the 2.
        Assert.Equal([1, 2], told);
    }

    /// <summary>
    /// Both points miss the list but lie on the full-screen button behind it, which fails the test
    /// if it is clicked.
    /// </summary>
    [Theory]
    [InlineData(0, -900)]
    [InlineData(400, 0)]
    public void A_tap_outside_the_open_list_closes_it_without_reaching_other_controls(float x, float y)
    {
        using var stage = new Stage();
        var below = stage.Make<Button>(1080, 1920);
        below.Clicked += () => Assert.Fail("went through");
        var choice = stage.Make<DropDown>(500, 96);
        choice.Options = ["One", "Two"];
        choice.Open();
        stage.Tap(new Vector2(x, y));
        Assert.Equal((false, 0), (choice.IsOpen, choice.Index));
    }

    [Fact]
    public void A_long_list_near_the_bottom_of_the_screen_opens_upwards_and_scrolls()
    {
        using var stage = new Stage();
        var choice = stage.Make<DropDown>(500, 96);
        choice.Transform.AnchoredPosition = new Vector2(0, -800);
        choice.Options = [.. Enumerable.Range(0, 40).Select(i => $"Option {i}")];
        choice.Index = 39;
        // 800 units below the centre is pixel row 960 + 800.
        stage.Host.PostClick(540, 960 + 800);
        stage.App.RunFor(0.5);
        var corners = choice.List.WorldCorners();
        // The top of the control is at -800 + 48 = -752, and the list begins just above it.
        Assert.InRange(corners[0].Y, -750, -700);
        Assert.Equal(choice.MaxHeight, corners[1].Y - corners[0].Y, 1);
        // Position 0 is the bottom, where the chosen last option is.
        Assert.Equal(0, choice.View.VerticalPosition);
        stage.Host.PostKey(Key.Escape);
        stage.App.Frame();
        Assert.False(choice.IsOpen);
        // The list uses up the key, so other code does not see it as pressed.
        Assert.False(stage.App.Input.WasPressed(Key.Escape));
    }
}

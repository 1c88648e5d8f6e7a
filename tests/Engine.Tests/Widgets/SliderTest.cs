/*
 * Checks that a Slider turns touches and assigned values into whole, limited steps, and that it
 * leaves vertical drags to the ScrollView around it.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class SliderTest
{
    [Fact]
    public void The_knob_follows_touches_and_code_and_reports_each_new_value()
    {
        using var stage = new Stage();
        var slider = stage.Make<Slider>(660, 72);
        (slider.Min, slider.Max, slider.IsWhole) = (-5, 5, true);
        var told = new List<float>();
        slider.Changed += told.Add;
        slider.Value = -7;
        Assert.Equal(-300, slider.Knob.Position.X);

        stage.Press(new Vector2(-300, 0));
        stage.Move(new Vector2(0, 0));
        stage.Move(new Vector2(70, 0));
        stage.Release(new Vector2(900, 0));
        slider.Value = 4.4f;
        slider.Value = 4.2f;
        slider.Value = 99;
        // Ten steps share 600 units, so 70 gives 1.17 and is rounded to 1. Releasing at 900
        // reports nothing, and 4.2 is silent because the value is already 4.
        Assert.Equal([-5, 0, 1, 4, 5], told);
        Assert.Equal(300, slider.Knob.Position.X);
        stage.Tap(new Vector2(0, 0));
        Assert.Equal(0, slider.Value);
    }

    [Fact]
    public void Dragging_vertically_on_a_slider_scrolls_the_list_around_it()
    {
        using var stage = new Stage();
        var view = stage.Make<ScrollView>(700, 800);
        view.Content.SceneObject.Destroy(view.Content.SceneObject.GetComponent<LayoutItem>()!);
        view.Content.SizeDelta = new Vector2(0, 2000);
        var slider = stage.Make<Slider>(660, 72, view.Content.SceneObject);
        // The range is 2000 - 800 = 1200, so half of it puts the content at 600.
        view.VerticalPosition = 0.5f;
        stage.Drag(new Vector2(100, 0), new Vector2(0, 150));
        Assert.Equal(0, slider.Value);
        Assert.Equal(600 + 126, view.Position.Y, 1);
    }
}

/*
 * Follows the fill of a progress bar over time: a new value is approached gradually, JumpTo shows
 * it at once, and a bar at rest causes no drawing.
 */
namespace Studio.Engine.Tests;

public class ProgressBarTest
{
    [Fact]
    public void A_progress_bar_animates_to_its_value_and_then_stops_redrawing()
    {
        using var stage = new Stage();
        var progress = stage.Make<ProgressBar>(400, 48);
        progress.Value = 0.5f;
        stage.App.RunFor(0.1);
        Assert.InRange(progress.Bar.Fill, 0.05f, 0.45f);
        // Values above the range are limited to 1.
        progress.Value = 7;
        stage.App.RunFor(1);
        Assert.Equal((1, 1), (progress.Value, progress.Bar.Fill));
        progress.JumpTo(0.25f);
        Assert.Equal(0.25f, progress.Bar.Fill);
        stage.App.Frame();
        int drawn = stage.Host.FramesDrawn;
        stage.App.RunFor(0.2);
        Assert.Equal(drawn, stage.Host.FramesDrawn);
    }
}

namespace Studio.Engine.Tests;

public class WarmUpTest
{
    [Fact]
    public void Layouts_are_made_ready_without_a_trace_in_the_running_app()
    {
        using var stage = new Stage();
        var warm = stage.App.Do(() => stage.App.WarmUp("UI/There/Is/None", "UI/Widgets/ProgressBar"));
        stage.App.RunUntil(warm);
        Assert.Empty(stage.App.Scene.Roots);
        Assert.Empty(stage.App.Log.Errors);
        Assert.Same(stage.App, EngineApp.Current);
    }
}

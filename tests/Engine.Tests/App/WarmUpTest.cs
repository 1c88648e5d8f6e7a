/*
 * Warms up an absent layout together with a real one, and expects an empty scene, a clean log and
 * the same current app afterwards.
 */
namespace Studio.Engine.Tests;

public class WarmUpTest
{
    [Fact]
    public void Warming_up_layouts_leaves_no_objects_or_errors_in_the_running_app()
    {
        using var stage = new Stage();
        var warm = stage.App.Do(() => stage.App.WarmUp("UI/There/Is/None", "UI/Widgets/ProgressBar"));
        stage.App.RunUntil(warm);
        Assert.Empty(stage.App.Scene.Roots);
        Assert.Empty(stage.App.Log.Errors);
        Assert.Same(stage.App, EngineApp.Current);
    }
}

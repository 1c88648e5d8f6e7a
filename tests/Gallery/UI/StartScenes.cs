/*
 * Shows the loading screen at a fixed point of its progress, alone or below a panic popup. Neither
 * needs the lobby or SampleGame, as both layouts are created directly in the engine.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The screens before the lobby, and the popup that is shown when the game can't continue.</summary>
public static class StartScenes
{
    public static void Loading()
    {
        var screen = EngineApp.Current.Layouts.Create<MainLoadingScreen>("UI/Widgets/MainLoadingScreen");
        var results = new DependencyExecutionResults { TasksRequested = 21 };
        // The same action is added 13 times, as the number of entries is what counts: 13 of 21
        // tasks, about 62 percent.
        results.SuccessfulActions.AddRange(Enumerable.Repeat(new BootstrapDependencyAction(), 13));
        screen.OnProgressCallback(new ContentPrepareDependencyAction(), results);
    }

    public static void PanicRestart() => Panic(
        PanicSolution.Restart, "Oops!", "We can't reach the game right now. Check your connection and try again.");

    public static void PanicUpdate() => Panic(PanicSolution.Update, "New version", "There is a new version of the game. Update it to go on.");

    private static void Panic(PanicSolution solution, string header, string message)
    {
        // The loading screen is created first, so the popup appears in front of it.
        Loading();
        EngineApp.Current.Layouts.Create<PanicPopup>("UI/Widgets/PanicPopup").Show(header, "", message, solution);
    }
}

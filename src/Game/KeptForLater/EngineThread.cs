using Studio.Engine;

namespace Studio.Game;

/// <summary>Hands work from any thread to the game's one thread.</summary>
public static class EngineThread
{
    private static EngineApp App => GameApp.Current.Engine ?? throw new InvalidOperationException("This game has no frames.");

    /// <summary>Runs the action in the next frame, before its updates.</summary>
    public static void executeInUpdate(Action action)
    {
        ArgumentNullException.ThrowIfNull(action);
        App.Context.Post(static work => ((Action)work!)(), action);
    }

    /// <summary>Runs the action when the next frame has been drawn.</summary>
    public static void executeInLateUpdate(Action action)
    {
        ArgumentNullException.ThrowIfNull(action);
        executeInUpdate(() => RunAtEndOfFrame(action).WrapErrors());
    }

    private static async Task RunAtEndOfFrame(Action action)
    {
        await App.Waits.EndOfFrame();
        action();
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Runs code from other threads on the game's thread.</summary>
public static class EngineThread
{
    private static EngineApp App => GameApp.Current.Engine ?? throw new InvalidOperationException("This game runs without a screen.");

    /// <summary>Runs the action in the next frame, before the updates.</summary>
    public static void executeInUpdate(Action action)
    {
        ArgumentNullException.ThrowIfNull(action);
        App.Context.Post(static work => ((Action)work!)(), action);
    }

    /// <summary>Runs the action after the next frame has been drawn.</summary>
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

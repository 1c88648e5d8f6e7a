using Google.Protobuf;

namespace Studio.Game;

/// <summary>Runs the real start of the game: begins at most one step per frame, and runs any number of them in parallel.</summary>
public sealed class ParallelDependencyExecutor : BaseDependencyExecutor
{
    private static readonly Logger _log = Logger.For<ParallelDependencyExecutor>();

    protected override Logger Log => _log;

    protected override async Task Begin(BaseDependencyAction action)
    {
        try
        {
            await action.Execute();
        }
        catch (OperationCanceledException) when (HasEnded)
        {
            // The game restarts, so nobody waits for this step any more.
        }
        catch (Exception e)
        {
            _log.Error($"Dependency action {action.GetType().Name} threw an exception {e}");
            var (header, body) = Explain(e);
            action.OnFailed(header, body, e.Message, PanicSolution.Restart);
        }
    }

    /// <summary>Explains errors that the player can do something about. Other errors get the default text.</summary>
    private static (string Header, string Body) Explain(Exception error) => error switch
    {
        InvalidDataException => (BaseDependencyAction.DefaultErrorHeaderKey, error.Message),
        InvalidProtocolBufferException => (BaseDependencyAction.DefaultErrorHeaderKey, BaseDependencyAction.DefaultErrorBodyKey),
        IOException io when ExceptionUtils.IsHDFull(io) => (Text("disk_full_header"), Text("disk_full_body")),
        IOException or UnauthorizedAccessException => (Text("file_held_header"), Text("file_held_body") + "\n\n" + Name(error)),
        _ => (BaseDependencyAction.DefaultErrorHeaderKey, BaseDependencyAction.DefaultErrorBodyKey),
    };

    /// <summary>
    /// Shortens the system's message, which is in English and contains a long path. For a locked file, its name is enough; the log has the rest.
    /// </summary>
    private static string Name(Exception error) =>
        GameFile.IsHeld(error) && error.Message.IndexOf('\'') is >= 0 and var start && error.Message.LastIndexOf('\'') is var end && end > start
            ? Path.GetFileName(error.Message[(start + 1)..end]) : error.Message;

    private static string Text(string key) => Loc.alize(LocalizationSheet.System, key);
}

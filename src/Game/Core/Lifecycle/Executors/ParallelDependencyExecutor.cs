using Google.Protobuf;

namespace Studio.Game;

/// <summary>The executor of the real start: at most one step begins per frame, and any number of them run side by side.</summary>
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
            // The game starts anew, and nobody waits for this step.
        }
        catch (Exception e)
        {
            _log.Error($"Dependency action {action.GetType().Name} threw an exception {e}");
            var (header, body) = Explain(e);
            action.OnFailed(header, body, e.Message, PanicSolution.Restart);
        }
    }

    /// <summary>What the player can do something about is told in their words; other errors speak to developers.</summary>
    private static (string Header, string Body) Explain(Exception error) => error switch
    {
        InvalidDataException => (BaseDependencyAction.DefaultErrorHeaderKey, error.Message),
        InvalidProtocolBufferException => (BaseDependencyAction.DefaultErrorHeaderKey, BaseDependencyAction.DefaultErrorBodyKey),
        IOException io when ExceptionUtils.IsHDFull(io) => (Text("disk_full_header"), Text("disk_full_body")),
        IOException or UnauthorizedAccessException => (Text("file_held_header"), Text("file_held_body") + "\n\n" + Name(error)),
        _ => (BaseDependencyAction.DefaultErrorHeaderKey, BaseDependencyAction.DefaultErrorBodyKey),
    };

    /// <summary>The system speaks English, and its paths are long. Of a file that is in use its name says all; the log has the rest.</summary>
    private static string Name(Exception error) =>
        GameFile.IsHeld(error) && error.Message.IndexOf('\'') is >= 0 and var start && error.Message.LastIndexOf('\'') is var end && end > start
            ? Path.GetFileName(error.Message[(start + 1)..end]) : error.Message;

    private static string Text(string key) => Loc.alize(LocalizationSheet.System, key);
}

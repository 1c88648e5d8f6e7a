/*
 * Adds state for logs, tracing, a restart's link activation and product initialization to
 * AppState.
 */
namespace Studio.Game;

public sealed partial class AppState
{
    public LogState Logs { get; } = new();

    public TraceState Trace { get; } = new();

    public LinkActivation? LinkActivatedOnRestart { get; set; }

    public ProductInitializationResults? ProductConfiguration { get; set; }
}

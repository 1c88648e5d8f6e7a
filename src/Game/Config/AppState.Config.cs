namespace Studio.Game;

public sealed partial class AppState
{
    public LogState Logs { get; } = new();

    public TraceState Trace { get; } = new();

    public ProductInitializationResults? ProductConfiguration { get; set; }
}

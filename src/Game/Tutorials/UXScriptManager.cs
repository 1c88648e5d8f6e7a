namespace Studio.Game;

/// <summary>Runs the scripted tutorials. So far there are none, so no script is ever active.</summary>
public sealed class UXScriptManager
{
    private static readonly Logger _log = Logger.For<UXScriptManager>();

    /// <summary>The running script's template, or null.</summary>
    public EntityTemplate? ActiveScript { get; set; }

    public bool IsScriptActive => ActiveScript is not null;

    public void Init() => _log.Info("Scripted tutorials do not run yet");
}

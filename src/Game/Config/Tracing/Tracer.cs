using Studio.Engine;

namespace Studio.Game;

/// <summary>Forwards the frames, pauses and exit of the app to the trace.</summary>
public sealed class Tracer : Component
{
    protected override void Update() => Trace.Pump();

    protected override void OnAppPause(bool paused) => Trace.PauseStatusChanged(paused);

    protected override void OnAppQuit() => Trace.HandleApplicationQuit();
}

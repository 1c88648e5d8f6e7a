using Studio.Engine;

namespace Studio.Game;

/// <summary>Takes the frames, pauses and the end of the app to the trace.</summary>
public sealed class Tracer : Component
{
    protected override void Update() => Trace.Pump();

    protected override void OnAppPause(bool paused) => Trace.PauseStatusChanged(paused);

    protected override void OnAppQuit() => Trace.HandleApplicationQuit();
}

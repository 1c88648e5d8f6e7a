using System.Runtime.InteropServices;

namespace Studio.Engine;

/// <summary>Turns the first Ctrl+C, SIGTERM or hang-up into a request to close the window. The second one ends the process as usual.</summary>
internal sealed class QuitSignals : IDisposable
{
    private readonly List<PosixSignalRegistration> _registrations = [];
    private int _count;

    public QuitSignals()
    {
        foreach (var signal in (ReadOnlySpan<PosixSignal>)[PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP])
        {
            _registrations.Add(PosixSignalRegistration.Create(signal, OnSignal));
        }
    }

    /// <summary>Returns true once after a signal was received.</summary>
    public bool TakeRequest() => Interlocked.CompareExchange(ref _count, 2, 1) == 1;

    public void Dispose() => _registrations.ForEach(r => r.Dispose());

    private void OnSignal(PosixSignalContext context) => context.Cancel = Interlocked.CompareExchange(ref _count, 1, 0) == 0;
}

namespace Studio.Game;

/// <summary>The running game as a whole: so far, what is known of its fatal failure.</summary>
public sealed class MainGame
{
    private static readonly Logger _log = Logger.For<MainGame>();

    public static MainGame Instance => GameApp.Current.Services.Own<MainGame>();

    /// <summary>A fatal failure has been reported; only a restart ends it.</summary>
    public bool IsPanicked { get; private set; }

    public string LastPanickHeader { get; private set; } = "";

    public string LastPanickBody { get; private set; } = "";

    public string LastPanickMessage { get; private set; } = "";

    public PanicSolution LastPanickSolution { get; private set; }

    /// <summary>Asks for the panic popup, which the main loop shows on its next frame.</summary>
    public event Action? Panicked;

    public void Panic(string header, string body, string message, PanicSolution solution)
    {
        _log.Error($"Panicking game for reason {message} {solution}");
        Trace.Log("PANIC - " + message);
        LastPanickHeader = header;
        LastPanickBody = body;
        LastPanickMessage = message;
        LastPanickSolution = solution;
        IsPanicked = true;
        Panicked?.Invoke();
    }
}

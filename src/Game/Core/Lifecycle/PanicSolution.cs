namespace Studio.Game;

/// <summary>What the panic screen offers the player after a fatal failure.</summary>
public enum PanicSolution
{
    Unknown,
    None,
    Update,
    Restart,
    AppDown,
}

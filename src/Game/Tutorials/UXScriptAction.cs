namespace Studio.Game;

/// <summary>An action of a tutorial's step, and the event that ends it.</summary>
public sealed partial class UXScriptAction
{
    internal object? ActionRecord => action_;
}

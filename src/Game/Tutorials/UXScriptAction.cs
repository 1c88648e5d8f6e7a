namespace Studio.Game;

/// <summary>One action of a tutorial's step: the record of what it does, with what ends it.</summary>
public sealed partial class UXScriptAction
{
    internal object? ActionRecord => action_;
}

namespace Studio.Game;

/// <summary>A placeholder for the hint power-up. It shows nothing.</summary>
public sealed class HintPowerUpSequence : SequenceBehaviour;

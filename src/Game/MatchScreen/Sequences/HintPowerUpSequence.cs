namespace Studio.Game;

/// <summary>Stands for a hint; it shows nothing of its own.</summary>
public sealed class HintPowerUpSequence : SequenceBehaviour;

namespace Studio.Game;

public sealed partial class HighScoreEventComponent : IScoreEventTuning;

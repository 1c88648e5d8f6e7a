namespace Studio.Game;

public sealed partial class TotalScoreEventComponent : IScoreEventTuning;

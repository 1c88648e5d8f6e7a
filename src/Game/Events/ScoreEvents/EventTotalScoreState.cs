namespace Studio.Game;

public sealed partial class EventTotalScoreState : IScoreEventState;

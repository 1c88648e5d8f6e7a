namespace Studio.Game;

public sealed partial class EventHighScoreState : IScoreEventState;

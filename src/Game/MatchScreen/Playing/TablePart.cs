namespace Studio.Game;

/// <summary>Base class for the activities at the table. An instance exists as long as the visit.</summary>
internal abstract class TablePart(MatchVisit visit)
{
    protected MatchVisit Visit { get; } = visit;

    protected GameScreenView Table => Visit.Table;

    protected ZomperMatchHandler Handler => Visit.Handler;

    protected PlayerTurnState Turn => Visit.Turn;

    protected static ZomperGameManager Zomper => ServiceLocator.Zomper;
}

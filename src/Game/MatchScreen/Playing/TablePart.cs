namespace Studio.Game;

/// <summary>Something that the player does at the table, or sees there. It lasts as long as the visit.</summary>
internal abstract class TablePart(MatchVisit visit)
{
    protected MatchVisit Visit { get; } = visit;

    protected GameScreenView Table => Visit.Table;

    protected ZomperMatchHandler Handler => Visit.Handler;

    protected PlayerTurnState Turn => Visit.Turn;

    protected static ZomperGameManager Zomper => ServiceLocator.Zomper;
}

namespace Studio.Game;

/// <summary>An activity at the table that blocks all others.</summary>
public enum TableWork
{
    None,
    Rolling,
    ChoosingReRoll,
    Banking,

    /// <summary>The end is being shown in dialogs, which nothing else may close.</summary>
    Ending,
}

/// <summary>
/// A match on the table, from the opening of the screen until the player leaves. Code that runs during the visit awaits tasks with
/// <see cref="WhileHere"/>, so it doesn't have to check whether the match is still on the table.
/// </summary>
public sealed class MatchVisit
{
    private readonly CancellationTokenSource _leaving = new();

    internal MatchVisit(GameScreenView table, string matchId, bool simulateLookingForOpponent)
    {
        Table = table;
        MatchId = matchId;
        SimulateLookingForOpponent = simulateLookingForOpponent;
        Zomper.MatchAtTable = matchId;
        Handler = new ZomperMatchHandler();
        Handler.Init(matchId);
        Kind = MatchKind.Of(Match);
        Tutorial = new(this);
        Rolling = new(this);
        Bust = new(this);
        ReRoll = new(this);
        Videos = new(this);
        Banking = new(this);
        Rounds = new(this);
        Recap = new(this);
        Balloon = new(this);
    }

    private static ZomperGameManager Zomper => ServiceLocator.Zomper;

    public GameScreenView Table { get; }

    public string MatchId { get; }

    public bool SimulateLookingForOpponent { get; }

    public ZomperMatchHandler Handler { get; }

    public Match Match => Handler.GameMatch;

    public PlayerTurnState Turn => Handler.PlayerTurnState;

    internal MatchKind Kind { get; }

    internal TableTutorial Tutorial { get; }

    internal DiceRolling Rolling { get; }

    internal BustChoice Bust { get; }

    internal ReRollPowerUp ReRoll { get; }

    internal TurnVideos Videos { get; }

    internal TurnBanking Banking { get; }

    internal RoundFlow Rounds { get; }

    internal OpponentRecap Recap { get; }

    internal GiftBalloon Balloon { get; }

    public TableWork Work { get; private set; }

    /// <summary>The match to open when the end of this one has been shown, or null to go back.</summary>
    public string? NextMatchId { get; set; }

    /// <summary>True while an activity blocks all others. Set at once, so even a second tap in the same frame is ignored.</summary>
    public bool IsBusy => Work != TableWork.None;

    /// <summary>Awaits a task. If the player leaves meanwhile, the wait is cancelled and the calling method doesn't continue.</summary>
    public async Task<T> WhileHere<T>(Task<T> task)
    {
        var result = await task.WaitAsync(_leaving.Token);
        _leaving.Token.ThrowIfCancellationRequested();
        return result;
    }

    /// <inheritdoc cref="WhileHere{T}"/>
    public async Task WhileHere(Task task)
    {
        await task.WaitAsync(_leaving.Token);
        _leaving.Token.ThrowIfCancellationRequested();
    }

    public Task Wait(double seconds) => WhileHere(GameApp.Current.Waits.Seconds(seconds));

    /// <summary>Starts an activity, which blocks all others until the result is disposed.</summary>
    public IDisposable Begin(TableWork work)
    {
        var end = new WorkEnd(this, Work);
        Work = work;
        return end;
    }

    /// <summary>Called when the player leaves, or when the screen shows another match.</summary>
    internal void Leave()
    {
        Handler.PauseTurn();
        if (Zomper.MatchAtTable == MatchId)
        {
            Zomper.MatchAtTable = null;
        }

        _leaving.Cancel();
        Tutorial.End();
    }

    private sealed class WorkEnd(MatchVisit visit, TableWork before) : IDisposable
    {
        public void Dispose() => visit.Work = before;
    }
}

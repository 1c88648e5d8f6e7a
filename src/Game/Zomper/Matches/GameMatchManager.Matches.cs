namespace Studio.Game;

// Matches of the match service. It can't be reached yet: every request ends as it does without a connection.
public sealed partial class GameMatchManager
{
    private const int RequestFailed = 1001;

    public Task<Match?> BeginNewMatch(string format, int stakes, string locale, bool forceBotMatch, bool botTakeFirstMove) =>
        Task.FromResult<Match?>(null);

    public Task<CreateMatchResult> CreateCustomMatch(
        long playerId, string source, string locale, bool isBotMatch, string format, int stakes, string invitationId) => FailToCreate();

    public Task<CreateMatchResult> BeginRematch(Match match, string locale) => FailToCreate();

    public Task<StartMatchResult?> StartMatch(Match match, string locale) => Task.FromResult<StartMatchResult?>(null);

    public void AddPlayerToMatch(Match m, long playerId) => m.DeserializedGameState?.AddPlayer(playerId);

    /// <summary>Hands in a turn that leaves the match open.</summary>
    /// <param name="m">The match.</param>
    /// <param name="state">The match after the turn.</param>
    /// <param name="botTurn">The match after the bot's answer, as JSON; empty against people.</param>
    /// <param name="botTurnDelay">In seconds.</param>
    /// <param name="botNextMoveCompleted">The bot's answer ends the match.</param>
    public Task<PassTurnResult> PassTurn(
        Match m, MatchGameState state, string botTurn = "", int botTurnDelay = 0, bool botNextMoveCompleted = false) => FailToPass();

    /// <summary>Hands in the turn that ends the match.</summary>
    public Task<PassTurnResult> CompleteMatch(Match m, MatchGameState state, long winningPlayerId) => FailToPass();

    public Task<bool> ConcedeMatch(Match currRecord, bool isEarlyConcede) => Task.FromResult(false);

    private static Task<CreateMatchResult> FailToCreate()
    {
        _log.Error("Failed to create a new match");
        return Task.FromResult(new CreateMatchResult { ErrorMessage = "UnknownError", ErrorCode = RequestFailed });
    }

    private static Task<PassTurnResult> FailToPass() => Task.FromResult(new PassTurnResult { ErrorCode = RequestFailed });
}

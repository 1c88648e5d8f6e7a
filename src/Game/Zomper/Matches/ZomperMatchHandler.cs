namespace Studio.Game;

/// <summary>Controls one open match for its screen: the phases of the player's turn, its timer, its submission, and the end of the match.</summary>
public sealed partial class ZomperMatchHandler
{
    private static readonly Logger _log = Logger.For<ZomperMatchHandler>();

    private string _matchId = "";
    private LocalMatch? _localMatch;

    /// <summary>The current state of the match.</summary>
    public Match GameMatch => _localMatch?.ToMatch() ?? ServiceLocator.Social.Matches.AllMatches[_matchId];

    public MatchGameState GameState => GameMatch.DeserializedGameState!;

    public PlayerTurnState PlayerTurnState => ServiceLocator.Zomper.GetPlayerTurnState(_matchId, null);

    public MatchTuningComponent MatchTuning { get; private set; } = null!;

    public Player Player => Game.GameState.Player;

    public bool TurnInProgress => _isTurnActive && PlayerTurnState.Status == PlayerTurnStatus.TurnStarted;

    public bool IsMatchComplete => GameMatch.Status == Match.MatchStatus_Complete;

    /// <summary>True if the match is counted and its rewards are granted.</summary>
    public bool IsResolved => Player.ResolvedMatches.Contains(_matchId);

    public bool IsLocalMatch => _localMatch is not null;

    public bool IsTimerDisabled => MatchTuning.DisableTimer || IsFtueMatch;

    public bool IsFtueMatch => GameState.Mode == PracticeMatch.FtueMode;

    /// <summary>
    /// Identifies the match. All matches of an event have the same id on a device, but their first turns were played at different times.
    /// </summary>
    private string NameWithTime => $"{_matchId} {GameState.Turns.FirstOrDefault()?.PlayedAt}";

    public void Init(string matchId)
    {
        _matchId = matchId;
        _localMatch = Player.LocalMatches.GetValueOrDefault(matchId);
        MatchTuning = GameMatch.GetMatchTuning()!;
        _log.Info($"Opened the match {matchId}");
    }

    public Task SetTurnStatus(PlayerTurnStatus status) => MatchPlayerTurnSetStatusCommand.Create(_matchId, status).Enqueue();
}

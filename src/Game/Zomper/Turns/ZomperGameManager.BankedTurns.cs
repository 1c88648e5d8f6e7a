namespace Studio.Game;

// Turns that the player has banked and the match service has not taken, since there was no line. They go off as soon as there is one.
public sealed partial class ZomperGameManager
{
    private const double FirstWait = 10;
    private const double LongestWait = 600;

    private readonly Dictionary<string, Task> _sending = [];
    private double _nextTry;
    private double _wait = FirstWait;

    /// <summary>The player's turn in a match of the service that is still to be sent; null when there is none.</summary>
    public static PlayerTurnState? FindBankedTurn(Match match) =>
        match is { IsLocalMatch: false, Status: Match.MatchStatus_InProgress, DeserializedGameState: not null } && match.ActivePlayer == GameState.Player.Id
        && GameState.Player.PlayerTurnStates.GetValueOrDefault(match.UniqueId) is { IsBanked: true, Status: PlayerTurnStatus.TurnStarted } turn ? turn : null;

    /// <summary>Sends the turns that wait for a line. The one at the table is the player's: there he may still think better of it.</summary>
    public async Task SendBankedTurns()
    {
        double now = GameApp.Current.Clock.RealTime;
        if (ServiceLocator.Social.Chat is { Enabled: true, IsConnected: false })
        {
            (_nextTry, _wait) = (now, FirstWait);
            return;
        }

        if (IsBeginning || now < _nextTry || MainGame.Instance.IsPanicked)
        {
            return;
        }

        foreach (string id in ServiceLocator.Matches.AllMatches.Values.Where(match => FindBankedTurn(match) is not null).Select(match => match.UniqueId).ToList())
        {
            // The player may have come to one of them while another was on its way.
            if (!IsBeginning && id != MatchAtTable && !await SendBankedTurn(id))
            {
                (_nextTry, _wait) = (now + _wait, Math.Min(_wait * 2, LongestWait));
            }
        }
    }

    /// <summary>Whoever opens a match whose turn is on its way finds it taken, or else can send it himself. Nobody plays on with dice that may be gone.</summary>
    private Task WaitForBankedTurn(string matchId) => _sending.GetValueOrDefault(matchId, Task.CompletedTask);

    private async Task<bool> SendBankedTurn(string matchId)
    {
        var handler = new ZomperMatchHandler();
        handler.Init(matchId);
        var (score, boards) = handler.PlayerTurnState.GetOutcome(handler.PlayerTurnState.BankedDice);
        var sending = handler.SubmitPlayerTurn(score, boards, debugOpponentScore: -1);
        _sending[matchId] = sending;
        try
        {
            int error = await sending;
            if (error != 0)
            {
                _log.Warn($"The match service rejected the banked turn of match {matchId}: {error}");
                return false;
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _log.Error($"Failed to send the banked turn of match {matchId}: {e}");
            return false;
        }
        finally
        {
            _sending.Remove(matchId);
        }

        // The list shows the match as it is booked, and a match that this turn has ended counts today.
        ServiceLocator.Matches.TellOfLocalMatches();
        if (MatchAtTable is null && !IsBeginning)
        {
            await CountFinishedMatches();
        }

        return true;
    }
}

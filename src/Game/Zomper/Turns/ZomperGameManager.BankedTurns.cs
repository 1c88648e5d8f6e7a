namespace Studio.Game;

// Turns that the player has banked while the match service couldn't be reached. They are sent as soon as possible.
public sealed partial class ZomperGameManager
{
    private const double FirstWait = 10;
    private const double LongestWait = 600;

    private readonly Dictionary<string, Task> _sending = [];
    private double _nextTry;
    private double _wait = FirstWait;

    /// <summary>Returns the player's banked turn in a match of the service if it hasn't been sent yet, or null.</summary>
    public static PlayerTurnState? FindBankedTurn(Match match) =>
        match is { IsLocalMatch: false, Status: Match.MatchStatus_InProgress, DeserializedGameState: not null } && match.ActivePlayer == GameState.Player.Id
        && GameState.Player.PlayerTurnStates.GetValueOrDefault(match.UniqueId) is { IsBanked: true, Status: PlayerTurnStatus.TurnStarted } turn ? turn : null;

    /// <summary>Sends the pending turns. The turn of the match at the table is left out, because the player can still change it there.</summary>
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
            // The player may have opened one of these matches while another turn was being sent.
            if (!IsBeginning && id != MatchAtTable && !await SendBankedTurn(id))
            {
                (_nextTry, _wait) = (now + _wait, Math.Min(_wait * 2, LongestWait));
            }
        }
    }

    /// <summary>
    /// Completes when the match's banked turn is no longer being sent. If it failed, the player can send it again. Waiting prevents players from
    /// continuing with dice that have already been submitted.
    /// </summary>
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

        // Update the match in the lobby's list. If this turn has ended the match, count it today.
        ServiceLocator.Matches.TellOfLocalMatches();
        if (MatchAtTable is null && !IsBeginning)
        {
            await CountFinishedMatches();
        }

        return true;
    }
}

namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>Maximum number of seconds that a single check can subtract from the turn's time, however long the app was suspended.</summary>
    private const float MaxTick = 1.1f;

    /// <summary>
    /// When the timer was resumed or the remaining time was last saved, by the app's own clock, because the device's clock can be set back.
    /// </summary>
    private double _turnTimestamp;
    private float _lastTimeRemainingSave;
    private bool _isTurnActive;

    /// <summary>Starts the turn's timer, after the first roll.</summary>
    public async Task StartTurn(int extraSeconds)
    {
        if (TurnInProgress)
        {
            _log.Error("Turn already started");
            return;
        }

        await MatchPlayerTurnStartCommand.Create(_matchId, GetStartTurnTime() + extraSeconds).Enqueue();
        Count(StatsAction.turn_started);
        ResumeTurn();
    }

    public void ResumeTurn()
    {
        if (PlayerTurnState.Status == PlayerTurnStatus.TurnStarted)
        {
            _isTurnActive = true;
            _turnTimestamp = GameApp.Current.Clock.RealTime;
            _lastTimeRemainingSave = GetTurnTimeRemaining();
        }
    }

    public void PauseTurn()
    {
        if (TurnInProgress)
        {
            SaveTimeRemaining(force: true);
            _isTurnActive = false;
        }
    }

    public void EndTurn() => _isTurnActive = false;

    /// <summary>Returns the remaining time of the turn in seconds, at least 0.</summary>
    public float GetTurnTimeRemaining()
    {
        float elapsed = TurnInProgress ? (float)(GameApp.Current.Clock.RealTime - _turnTimestamp) : 0;
        return Math.Max(PlayerTurnState.TimeRemaining - Math.Min(elapsed, MaxTick), 0);
    }

    /// <summary>Saves the remaining time, at most about once a second unless <paramref name="force"/> is true.</summary>
    public void SaveTimeRemaining(bool force)
    {
        float remaining = GetTurnTimeRemaining();
        if (!IsTimerDisabled && (force || remaining <= 0 || remaining < _lastTimeRemainingSave - 1))
        {
            _lastTimeRemainingSave = remaining;
            _turnTimestamp = GameApp.Current.Clock.RealTime;
            MatchPlayerTurnSetTimeRemainingCommand.Create(_matchId, remaining).Enqueue().WrapErrors();
        }
    }

    public void ExtendTurn(int seconds) =>
        MatchPlayerTurnSetTimeRemainingCommand.Create(_matchId, GetTurnTimeRemaining() + seconds).Enqueue().WrapErrors();

    /// <summary>Returns the time for a whole turn in seconds, or 0 if there is no time limit.</summary>
    public int GetStartTurnTime() => IsTimerDisabled ? 0 : MatchTuning.PlayerTurnTime;

    public bool CheckPlayerTurnOver()
    {
        if (!TurnInProgress || IsTimerDisabled)
        {
            return !TurnInProgress;
        }

        SaveTimeRemaining(force: false);
        return GetTurnTimeRemaining() <= 0;
    }

    /// <summary>Returns how many seconds a bot of the match service waits before it answers.</summary>
    public int GetBotTurnDuration(MatchGameState gameState)
    {
        int duration = gameState.Turns.Count == 0 ? GetStartTurnTime() : 0;
        if (MatchTuning.BotsPlayImmediately)
        {
            return duration;
        }

        double chance = GameApp.Current.Random.NextDouble();
        return duration + (MatchTuning.BotTurnTimes.FirstOrDefault(t => (chance -= t.PickChance) <= 0)?.TimeSeconds ?? 0);
    }
}

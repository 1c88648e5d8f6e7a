namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>The most that one look at the clock may take, however long the app slept.</summary>
    private const float MaxTick = 1.1f;

    /// <summary>When the turn began, by the app's own clock: the device's may be set back.</summary>
    private double _turnTimestamp;
    private float _lastTimeRemainingSave;
    private bool _isTurnActive;

    /// <summary>Starts the clock, after the first roll.</summary>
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

    /// <summary>The time that is left for the turn, in seconds and never below 0.</summary>
    public float GetTurnTimeRemaining()
    {
        float elapsed = TurnInProgress ? (float)(GameApp.Current.Clock.RealTime - _turnTimestamp) : 0;
        return Math.Max(PlayerTurnState.TimeRemaining - Math.Min(elapsed, MaxTick), 0);
    }

    /// <summary>Writes the clock down about once a second, or now.</summary>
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

    /// <summary>The time for a whole turn, in seconds; 0 without a clock.</summary>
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

    /// <summary>How many seconds a bot of the match service thinks about its answer.</summary>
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

namespace Studio.Game;

// The rivals don't really play: their scores are calculated from the time. One of them reaches the goal at a time that is fixed from the start; the
// others get less than halfway.
public sealed partial class RaceModeState
{
    private static readonly TimeSpan _memory = TimeSpan.FromDays(6);

    /// <summary>The state of a round.</summary>
    public enum RoundState
    {
        NotStarted = 0,
        Active = 1,
        TimesUp = 2,
        OverLost = 3,
        OverWon = 4,
    }

    /// <summary>A number that differs between rounds, for random choices.</summary>
    private int RoundRandomizer => BotIds.Count > 0 ? (int)(BotIds[0] & int.MaxValue) : 1;

    private int WinningBotIndex => RoundRandomizer % Math.Max(1, BotIds.Count);

    /// <summary>The rival who will reach the goal; 0 if there are no rivals.</summary>
    public long WinningBotId => BotIds.ElementAtOrDefault(WinningBotIndex);

    public RaceModeTier GetTier()
    {
        var tiers = RaceModeManager.GetConfig(ConfigIndex)!.Tiers;
        return tiers[Math.Clamp(TierIndex, 0, tiers.Count - 1)];
    }

    public int GetGoalScore() => GetTier().Goal;

    /// <summary>Returns the time at which the fastest rival reaches the goal.</summary>
    public DateTime GetBotWinsAt() =>
        StartedAt.ToDateTime().AddMinutes((RaceModeManager.GetConfig(ConfigIndex)!.MinsPerGoal * GetGoalScore()) + (RoundRandomizer % 10));

    public RoundState GetRoundState() => GetRoundState(GameTime.Now);

    /// <summary>Returns true if the round is running or its prize is pending.</summary>
    public bool IsOpen(DateTime now) => GetRoundState(now) is RoundState.Active or RoundState.OverWon;

    /// <summary>Returns the state of the round. It is forgotten six days after its end, together with an unclaimed prize.</summary>
    public RoundState GetRoundState(DateTime now)
    {
        if (StartedAt is null || EndsAt is null || now - EndsAt.ToDateTime() > _memory)
        {
            return RoundState.NotStarted;
        }

        int goal = GetGoalScore();
        return goal > 0 && Score >= goal ? RoundState.OverWon
            : now >= GetBotWinsAt() ? RoundState.OverLost
            : now >= EndsAt.ToDateTime() ? RoundState.TimesUp
            : RoundState.Active;
    }

    /// <summary>Returns the rivals' current scores, in the order of <see cref="BotIds"/>.</summary>
    public List<int> GetBotScores() => GetBotScores(GameTime.Now);

    /// <inheritdoc cref="GetBotScores()"/>
    public List<int> GetBotScores(DateTime now)
    {
        if (StartedAt is null)
        {
            return [.. BotIds.Select(_ => 0)];
        }

        int goal = GetGoalScore();
        var start = StartedAt.ToDateTime();
        double part = Math.Clamp((now - start) / (GetBotWinsAt() - start), 0, 1);
        int lead = (int)(part * goal);
        if (GetRoundState(now) == RoundState.OverWon)
        {
            lead = Math.Min(lead, goal - 1);
        }

        return [.. BotIds.Select((id, i) => i == WinningBotIndex ? lead : (int)Math.Round(part * Math.Min(id % 50 / 100.0 * goal, goal - 1)))];
    }

    /// <summary>Returns the score of the player or a rival; 0 for anyone else.</summary>
    public int GetScore(long playerId) => playerId == GameState.Player.Id ? Score : BotIds.IndexOf(playerId) is >= 0 and var i ? GetBotScores()[i] : 0;

    /// <summary>
    /// Returns the rank of the player or a rival, starting at 0, or -1 for anyone else. If scores are equal, the player comes first.
    /// </summary>
    public int GetCurrentRank(long playerId)
    {
        List<(long Id, int Score)> all = [(GameState.Player.Id, Score), .. BotIds.Zip(GetBotScores())];
        return playerId == 0 ? -1 : all.OrderByDescending(one => one.Score).ToList().FindIndex(one => one.Id == playerId);
    }
}

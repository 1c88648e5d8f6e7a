namespace Studio.Game;

// Nobody plays for the rivals: what they have is read from the clock. One of them reaches the goal at a time that is known from the start,
// the others come less than halfway.
public sealed partial class RaceModeState
{
    private static readonly TimeSpan _memory = TimeSpan.FromDays(6);

    /// <summary>How a round stands.</summary>
    public enum RoundState
    {
        NotStarted = 0,
        Active = 1,
        TimesUp = 2,
        OverLost = 3,
        OverWon = 4,
    }

    /// <summary>Draws what differs between rounds.</summary>
    private int RoundRandomizer => BotIds.Count > 0 ? (int)(BotIds[0] & int.MaxValue) : 1;

    private int WinningBotIndex => RoundRandomizer % Math.Max(1, BotIds.Count);

    /// <summary>The rival who is to reach the goal; 0 when there are none.</summary>
    public long WinningBotId => BotIds.ElementAtOrDefault(WinningBotIndex);

    public RaceModeTier GetTier()
    {
        var tiers = RaceModeManager.GetConfig(ConfigIndex)!.Tiers;
        return tiers[Math.Clamp(TierIndex, 0, tiers.Count - 1)];
    }

    public int GetGoalScore() => GetTier().Goal;

    /// <summary>When the fastest rival reaches the goal.</summary>
    public DateTime GetBotWinsAt() =>
        StartedAt.ToDateTime().AddMinutes((RaceModeManager.GetConfig(ConfigIndex)!.MinsPerGoal * GetGoalScore()) + (RoundRandomizer % 10));

    public RoundState GetRoundState() => GetRoundState(GameTime.Now);

    /// <summary>The round runs, or its prize waits.</summary>
    public bool IsOpen(DateTime now) => GetRoundState(now) is RoundState.Active or RoundState.OverWon;

    /// <summary>A prize that nobody takes is there for six days.</summary>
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

    /// <summary>What the rivals have by now, in their order.</summary>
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

    /// <summary>What somebody in the race has; 0 for all others.</summary>
    public int GetScore(long playerId) => playerId == GameState.Player.Id ? Score : BotIds.IndexOf(playerId) is >= 0 and var i ? GetBotScores()[i] : 0;

    /// <summary>The place of somebody in the race, the first being 0; -1 for all others. Who is as far as the player stands behind.</summary>
    public int GetCurrentRank(long playerId)
    {
        List<(long Id, int Score)> all = [(GameState.Player.Id, Score), .. BotIds.Zip(GetBotScores())];
        return playerId == 0 ? -1 : all.OrderByDescending(one => one.Score).ToList().FindIndex(one => one.Id == playerId);
    }
}

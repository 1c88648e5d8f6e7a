namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>The level shown to the player, counted from 1.</summary>
    public int PlayerLevel => PlayerLevelZeroIndexed + 1;

    public int PlayerLevelZeroIndexed => ServiceLocator.LevelManager.GetLevelIndex(this, GameTime.Now, LevelManager.PlayerLevelConfig);

    /// <summary>One of the lifetime counts that requirements ask for by name.</summary>
    public int GetHistoryValue(string name)
    {
        switch (name)
        {
            case "BonusWords":
                return PlayerHistory?.TotalBonusWordsFound ?? 0;
            case "AdsSeen":
                return PlayerHistory?.ForcedInterstitialsSeen ?? 0;
            default:
                _log.Error($"Unknown history value {name}");
                return 0;
        }
    }

    /// <summary>The mean of the turns played on past days, or today's turns on the first day.</summary>
    public int GetAverageDailyTurns() =>
        RecentDaysTurnsPlayed.Count == 0 ? DailyTurnsCompleted : (int)MathF.Round((float)RecentDaysTurnsPlayed.Average());

    public Dictionary<string, int> GetDefaultMatchmakingScores() => new() { [DefaultMatchMakingScore] = DefaultMatchmakingScoreValue };

    /// <summary>The allowance of undos for watched videos. A missing one is only stored when asked to.</summary>
    public ZomperUndoState GetZomperUndoState(bool create)
    {
        var state = ZomperUndoState ?? new ZomperUndoState();
        if (create)
        {
            ZomperUndoState = state;
        }

        return state;
    }
}

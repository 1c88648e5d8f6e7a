namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>The 1-based level shown to the player.</summary>
    public int PlayerLevel => PlayerLevelZeroIndexed + 1;

    public int PlayerLevelZeroIndexed => ServiceLocator.LevelManager.GetLevelIndex(this, GameTime.Now, LevelManager.PlayerLevelConfig);

    /// <summary>Returns a lifetime count that requirements refer to by name.</summary>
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

    /// <summary>Returns the average number of turns on previous days, or today's turns if this is the first day.</summary>
    public int GetAverageDailyTurns() =>
        RecentDaysTurnsPlayed.Count == 0 ? DailyTurnsCompleted : (int)MathF.Round((float)RecentDaysTurnsPlayed.Average());

    public Dictionary<string, int> GetDefaultMatchmakingScores() => new() { [DefaultMatchMakingScore] = DefaultMatchmakingScoreValue };

    /// <summary>
    /// Returns the state of undos earned with videos. If there is none yet, a new one is only saved if <paramref name="create"/> is set.
    /// </summary>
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

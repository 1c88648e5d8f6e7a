namespace Studio.Game;

public sealed partial class MatchGameState
{
    /// <summary>Returns the first entry of the match's bot difficulty whose requirements the player meets, or else the first one.</summary>
    public BotDifficultyTuning GetBotTuning()
    {
        var now = GameTime.Now;
        var tuning = GameState.Player.GetEntityTemplateById(BotDifficultyEtid)?.Components?.BotDifficulty?.Tuning;
        return tuning?.FirstOrDefault(t => ServiceLocator.Requirements.CheckRequirements(t.Requirements, GameState.Player, now))
            ?? tuning?.FirstOrDefault()
            ?? throw new InvalidOperationException($"The match {MatchId} has no valid bot difficulty: {BotDifficultyEtid}.");
    }

    /// <summary>
    /// Returns whether the bot should win. New players win most of their matches. Later, the bot keeps the player's win rate close to the target.
    /// </summary>
    /// <param name="isForced">True if a developer's setting determined the result.</param>
    public bool GetBotShouldWin(out bool isForced)
    {
        isForced = ZomperGameManager.DebugForceBotOutcome >= 1;
        int winRate = GetBotTuning().PlayerWinRate;
        if (isForced)
        {
            return ZomperGameManager.DebugForceBotOutcome == 1;
        }

        if (MatchKind.OfMode(Mode).HasBotWinRate)
        {
            return winRate >= DrawForMatch();
        }

        return GameState.Player.PlayerStats switch
        {
            null or { GamesPlayed: < 5 } => false,
            { GamesPlayed: < 10 } => DrawForMatch() <= 90,
            var stats => IsAhead(stats, winRate),
        };
    }

    /// <summary>
    /// Returns true if the player's win rate is above the target. Excludes matches that were abandoned early, because counting them as losses would
    /// let the player win too often.
    /// </summary>
    private static bool IsAhead(PlayerStatistics stats, int winRate)
    {
        int played = stats.BotGamesPlayed - GameState.Player.GetCounterValue(Player.Counter_BotMatchesLeft);
        return played > 0 && (float)stats.BotGamesWon / played > winRate / 100f;
    }

    /// <summary>Returns a number from 1 to 100 that is always the same for a match.</summary>
    private int DrawForMatch() => (int)(Convert.ToUInt32(HashUtils.SHA256(MatchId)[..8], 16) % 100) + 1;
}

namespace Studio.Game;

public sealed partial class MatchGameState
{
    /// <summary>The first entry of the match's bot difficulty that applies to the current player now, else its first.</summary>
    public BotDifficultyTuning GetBotTuning()
    {
        var now = GameTime.Now;
        var tuning = GameState.Player.GetEntityTemplateById(BotDifficultyEtid)?.Components?.BotDifficulty?.Tuning;
        return tuning?.FirstOrDefault(t => ServiceLocator.Requirements.CheckRequirements(t.Requirements, GameState.Player, now))
            ?? tuning?.FirstOrDefault()
            ?? throw new InvalidOperationException($"The match {MatchId} has no bot difficulty: {BotDifficultyEtid} is none.");
    }

    /// <summary>Whether the bot is to win. New players win most of their matches; later the bot makes up for lost ones.</summary>
    /// <param name="isForced">A developer's setting decided.</param>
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

    /// <summary>The player has won more than he should. Matches that he has only looked into are no losses, or bots would make up for them.</summary>
    private static bool IsAhead(PlayerStatistics stats, int winRate)
    {
        int played = stats.BotGamesPlayed - GameState.Player.GetCounterValue(Player.Counter_BotMatchesLeft);
        return played > 0 && (float)stats.BotGamesWon / played > winRate / 100f;
    }

    /// <summary>A number from 1 to 100 that is always the same for a match.</summary>
    private int DrawForMatch() => (int)(Convert.ToUInt32(HashUtils.SHA256(MatchId)[..8], 16) % 100) + 1;
}

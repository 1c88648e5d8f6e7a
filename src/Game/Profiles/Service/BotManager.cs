namespace Studio.Game;

/// <summary>The bots, which are always available as opponents.</summary>
public sealed class BotManager(SocialManager social)
{
    private const int HighestBaseStreak = 15;

    public List<long> BotPlayerIds { get; private set; } = [];

    public int BotCount => BotPlayerIds.Count;

    public void Init(InitSocialResult result)
    {
        BotPlayerIds = result.Bots;
        ServiceLocator.SuggestedMatchManager.Init();
    }

    public bool IsBot(long playerId) => BotPlayerIds.Contains(playerId);

    /// <summary>
    /// Returns a bot's current win streak from the matches that this game knows. If it has won all of them, a fixed number is added that depends on
    /// both players.
    /// </summary>
    public int GetBotWinStreak(PlayerProfile bot)
    {
        int streak = RollRange(bot, 0, HighestBaseStreak);
        var matches = social.Matches.AllMatches.Values
            .Where(match => match.Status == Match.MatchStatus_Complete && match.Players.Contains(bot.PlayerId))
            .OrderByDescending(match => match.LastMoveOn).ToList();
        int wins = matches.TakeWhile(match => match.WinningPlayers.Contains(bot.PlayerId)).Count();
        return wins == matches.Count ? streak + wins : wins;
    }

    /// <summary>Derives a bot's statistics from its level. Each level n takes n - 1 wins, and bots win 55% of their matches.</summary>
    public static PlayerStatistics DescribePlay(PlayerProfile bot) => new()
    {
        GamesPlayed = (int)(bot.Level * (bot.Level - 1L) * 50 / 55) + (int)(bot.PlayerId % 7),
        HighestScore = 5000 + (Math.Min(bot.Level, 60) * 50) + ((int)(bot.PlayerId % 10) * 50),
    };

    /// <summary>Returns a number in the range that is always the same for the same two players.</summary>
    public static int RollRange(PlayerProfile profile, int min, int max) =>
        min + ((int)Math.Min(int.MaxValue, Math.Abs((double)(float)(profile.PlayerId - GameState.Player.Id))) % (max - min + 1));
}

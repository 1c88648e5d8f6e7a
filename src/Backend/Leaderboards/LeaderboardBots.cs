namespace Studio.Backend;

/// <summary>Adds the bots to the global leaderboard, so that a player is never alone on it.</summary>
internal sealed class LeaderboardBots(Database database, Leaderboards boards, Bots bots, ILogger<LeaderboardBots> log) : BackgroundService
{
    /// <summary>The games' leaderboard for the level of players.</summary>
    public const string Board = "progression_score";

    /// <summary>Games show a hundred positions, and new players should find themselves among them.</summary>
    private const int MostBots = 60;

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        try
        {
            await database.Change(connection =>
            {
                foreach (var bot in bots.All.Values.OrderBy(bot => bot.PlayerId).Take(MostBots))
                {
                    boards.RecordNew(connection, Board, bot.PlayerId, bot.Level);
                }
            });
        }
        catch (Exception e)
        {
            log.LogError(e, "Could not add the bots to the leaderboard");
        }
    }
}

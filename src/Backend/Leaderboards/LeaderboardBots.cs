namespace Studio.Backend;

/// <summary>Puts the bots on the board of all players, so that nobody stands there alone.</summary>
internal sealed class LeaderboardBots(Database database, Leaderboards boards, Bots bots, ILogger<LeaderboardBots> log) : BackgroundService
{
    /// <summary>The games' board of how far players have come: their levels.</summary>
    public const string Board = "progression_score";

    /// <summary>Games show a hundred places, and whoever is new wants to find their own among them.</summary>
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

/*
 * Polls the table every three seconds and handles its players one after another. Each one is
 * resolved to an account, which is deleted and disconnected before the row is removed, so the
 * table serves as a queue that survives failures.
 */
namespace Studio.Backend;

/// <summary>
/// Deletes the accounts of the players in the table "players_to_delete", as if they had done so themselves. The host adds players there.
/// </summary>
internal sealed class Removals(Database database, Accounts accounts, Pushes pushes, ILogger<Removals> log) : BackgroundService
{
    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var pause = new PeriodicTimer(TimeSpan.FromSeconds(3));
        while (await pause.WaitForNextTickAsync(stoppingToken))
        {
            try
            {
                foreach (long playerId in Find())
                {
                    await Remove(playerId);
                }
            }
            catch (Exception e)
            {
                // A failure ends this round only. The remaining rows are still in the table and
                // are read again at the next tick.
                log.LogError("Could not delete the players in players_to_delete, will try again: {Reason}", e.Message);
            }
        }
    }

    private List<long> Find()
    {
        using var connection = database.Open();
        return connection.ReadAll(row => row.GetInt64(0), "SELECT player_id FROM players_to_delete");
    }

    private async Task Remove(long playerId)
    {
        long? accountId = await database.Change(connection =>
            connection.ReadNumber("SELECT account_id FROM game_accounts WHERE player_id = $player", ("$player", playerId)));
        // A player without an account skips the deletion, but the row is still removed, or it
        // would be retried forever.
        if (accountId is { } account)
        {
            await accounts.Delete(account);
            pushes.CloseOthers(account);
        }

        // Must come last, so that a failed deletion leaves the row for another try.
        await database.Change(connection => connection.Run("DELETE FROM players_to_delete WHERE player_id = $player", ("$player", playerId)));
        log.LogWarning("Player {Player} {Result}", playerId, accountId is null ? "doesn't exist" : "was deleted");
    }
}

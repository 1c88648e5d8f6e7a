namespace Studio.Backend;

/// <summary>Tells a game that has reconnected which matches have changed since its last request.</summary>
internal sealed class MatchNews(Database database, MatchStore store, Pushes pushes) : ISocketService
{
    public IReadOnlyCollection<string> CommandTypes => [];

    public Task<SocketMessage?> Answer(SocketCommand command) => Task.FromResult<SocketMessage?>(null);

    public Task Come(SessionOwner player)
    {
        using var connection = database.Open();
        foreach (string matchId in store.FindUnseen(connection, player.PlayerId))
        {
            pushes.SendUpdate("Match", matchId, player.PlayerId);
        }

        return Task.CompletedTask;
    }
}

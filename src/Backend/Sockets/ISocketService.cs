namespace Studio.Backend;

/// <summary>A service that games speak to over their sockets. Each command goes to the one that knows its type.</summary>
internal interface ISocketService
{
    IReadOnlyCollection<string> CommandTypes { get; }

    /// <summary>Does what a game asks, and gives the answer, if there is one. Commands of one player come one after another.</summary>
    Task<SocketMessage?> Answer(SocketCommand command);

    /// <summary>The player's game can hear now.</summary>
    Task Come(SessionOwner player) => Task.CompletedTask;

    /// <summary>The player's game can't hear any more.</summary>
    Task Leave(SessionOwner player) => Task.CompletedTask;
}

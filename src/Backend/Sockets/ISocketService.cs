namespace Studio.Backend;

/// <summary>A service that games use through their sockets. Each command is passed to the service that supports its type.</summary>
internal interface ISocketService
{
    IReadOnlyCollection<string> CommandTypes { get; }

    /// <summary>
    /// Handles a command and returns the response, or null if there is none. The commands of a player are handled one after another.
    /// </summary>
    Task<SocketMessage?> Answer(SocketCommand command);

    /// <summary>Called when a player's game has connected.</summary>
    Task Come(SessionOwner player) => Task.CompletedTask;

    /// <summary>Called when a player's game has disconnected.</summary>
    Task Leave(SessionOwner player) => Task.CompletedTask;
}

namespace Studio.Game;

/// <summary>
/// Sends the player's due points to a service: points that were earned, but aren't counted yet. They are sent one after another, and stay in the
/// player record until the service has answered.
/// </summary>
/// <param name="due">Returns the due points.</param>
/// <param name="send">Sends some of them. Points that the service rejects are dropped.</param>
/// <param name="forget">Creates the command that removes counted points from the player record.</param>
internal sealed class DuePoints<T>(Func<IReadOnlyList<T>> due, Func<T, Task<ServiceReply>> send, Func<T, PlayerCommand> forget)
{
    private Task<bool> _sending = Task.FromResult(true);

    /// <summary>Returns false if some points couldn't be sent. Concurrent calls share the same result.</summary>
    /// <param name="isOpen">Whether the service is available.</param>
    public Task<bool> Send(bool isOpen) =>
        !_sending.IsCompleted ? _sending
        : due().Count == 0 ? Task.FromResult(true)
        : isOpen && !MainGame.Instance.IsPanicked ? _sending = SendAll()
        : Task.FromResult(false);

    private async Task<bool> SendAll()
    {
        // The points must be saved first. If they were sent but then lost on the device, the player could earn them a second time.
        await ServiceLocator.SimulationManager.WaitUntilSaved();
        while (due() is [var points, ..])
        {
            if (await send(points) is { Successful: false, ErrorCode: not ServiceErrorCodes.UnreadableRequest })
            {
                return false;
            }

            if (!(await forget(points).Enqueue()).Successful)
            {
                // This game session is over. Another device or the next session sends the points again, and the service counts them only once.
                return false;
            }

            // The player may have earned more points meanwhile.
            await ServiceLocator.SimulationManager.WaitUntilSaved();
        }

        return true;
    }
}

namespace Studio.Game;

/// <summary>
/// Tells a service of the points that the player has earned, one after another, until it has counted them all. What it doesn't answer
/// for stays with the player.
/// </summary>
/// <param name="due">What it has not counted yet.</param>
/// <param name="send">Tells it of some. What it refuses counts no more.</param>
/// <param name="forget">They are counted.</param>
internal sealed class DuePoints<T>(Func<IReadOnlyList<T>> due, Func<T, Task<ServiceReply>> send, Func<T, PlayerCommand> forget)
{
    private Task<bool> _sending = Task.FromResult(true);

    /// <summary>False when not all is counted. Who asks meanwhile waits for the same answer.</summary>
    /// <param name="isOpen">There is a service to tell.</param>
    public Task<bool> Send(bool isOpen) =>
        !_sending.IsCompleted ? _sending
        : due().Count == 0 ? Task.FromResult(true)
        : isOpen && !MainGame.Instance.IsPanicked ? _sending = SendAll()
        : Task.FromResult(false);

    private async Task<bool> SendAll()
    {
        // First they are saved: what is sent and then forgotten would be earned twice.
        await ServiceLocator.SimulationManager.WaitUntilSaved();
        while (due() is [var points, ..])
        {
            if (await send(points) is { Successful: false, ErrorCode: not ServiceErrorCodes.UnreadableRequest })
            {
                return false;
            }

            if (!(await forget(points).Enqueue()).Successful)
            {
                // The game has ended here. Another device, or the next start, sends them again, and they count once.
                return false;
            }

            // More may have come meanwhile.
            await ServiceLocator.SimulationManager.WaitUntilSaved();
        }

        return true;
    }
}

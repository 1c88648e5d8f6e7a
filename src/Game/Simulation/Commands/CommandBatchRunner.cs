namespace Studio.Game;

/// <summary>Runs the commands of a batch on the player record, one after the other. Stops at the first failure.</summary>
/// <param name="log">The log of the simulation that runs the commands.</param>
/// <param name="onUrgent">Called after each successful urgent command.</param>
/// <param name="onFinal">Called after each command whose result must be saved on the device immediately.</param>
internal sealed class CommandBatchRunner(Logger log, Action? onUrgent = null, Action? onFinal = null)
{
    private readonly PlayerCommandExecutionContext _context = new() { ContextType = ContextType.Client };

    /// <summary>True to skip commands that only run on a server. They return no result here.</summary>
    public bool SkipsServerOnly { get; init; }

    public async ValueTask<PlayerCommandBatchResult> Run(PlayerCommandBatch batch, Player player)
    {
        var batchResult = new PlayerCommandBatchResult { Header = batch.Header.Clone(), AllSuccessful = true };
        _context.CurrentTime = ServiceLocator.Time.GameTime;
        foreach (var command in batch.Commands)
        {
            var implementation = command.Implementation;
            if (SkipsServerOnly && implementation is ICommandServerOnly)
            {
                continue;
            }

            player.CommandTime = _context.CurrentTime;
            player.OnPreCommandExecute();
            var result = await implementation.ExecuteCommand(player, command, batch, _context);
            result.ForCommand = command.Header;
            CommandProcessedModelEvent.Raise(player, command.Header.CommandId, nameof(PlayerCommand));
            player.OnPostCommandExecute(command, result, batch);
            batchResult.Results.Add(result);
            if (!result.Successful)
            {
                batchResult.AllSuccessful = false;
                break;
            }

            log.Info($"Succesfully processed command {command.PlayerCommandInternalCase}");
            if (implementation is ICommandUrgent)
            {
                onUrgent?.Invoke();
                log.Info($"{command.PlayerCommandInternalCase} was urgent, so we are forcing an immediate save");
            }
            else if (implementation is ICommandFinal)
            {
                onFinal?.Invoke();
            }
        }

        return batchResult;
    }
}

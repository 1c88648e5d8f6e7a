namespace Studio.Game;

/// <summary>Several batches of commands, of which no save keeps only some.</summary>
public static class SavingTogether
{
    /// <summary>Saves what the work changes as a whole. Work that lasts longer than a frame waits for something else, and holds no saves up.</summary>
    public static async Task SaveTogether(this ISimulationManager simulation, Func<Task> work)
    {
        Task run;
        using (simulation.HoldSaves())
        {
            run = work();
            if (!run.IsCompleted)
            {
                await Task.WhenAny(run, GameApp.Current.Waits.NextFrame());
            }
        }

        simulation.Update();
        await run;
    }

    /// <summary>
    /// Ends when all that was done up to now is on the device. Whoever tells a service of it waits for that: after a kill the service would know
    /// what the player's record has forgotten.
    /// </summary>
    public static async Task WaitUntilSaved(this ISimulationManager simulation)
    {
        do
        {
            await GameApp.Current.Waits.NextFrame();
        }
        while (!simulation.PersistenceEnabled);
        await simulation.Written.UntilRestart();
    }
}

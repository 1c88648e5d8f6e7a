namespace Studio.Game;

/// <summary>Groups several batches of commands, so that either all or none of them are saved.</summary>
public static class SavingTogether
{
    /// <summary>
    /// Runs work whose changes must be saved together. If it takes longer than a frame, saving resumes anyway, because the work is then waiting for
    /// something else.
    /// </summary>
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
    /// Completes when all changes up to now have been saved on the device. Await this before reporting them to a service. Otherwise, if the game is
    /// killed, the service would know of changes that the player record has lost.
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

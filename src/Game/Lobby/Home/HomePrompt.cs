namespace Studio.Game;

/// <summary>Something that the home screen shows automatically.</summary>
/// <param name="isDue">Returns whether the prompt should be shown now.</param>
/// <param name="show">Completes when the player has seen the prompt, or as soon as its dialog is open.</param>
internal sealed class HomePrompt(Func<Task<bool>> isDue, Func<Task> show)
{
    public HomePrompt(Func<bool> isDue, Func<Task> show) : this(() => Task.FromResult(isDue()), show) { }

    public HomePrompt(Func<bool> isDue, Action show) : this(isDue, () =>
    {
        show();
        return Task.CompletedTask;
    })
    {
    }

    /// <summary>Creates a prompt that decides itself whether there is something to show.</summary>
    public HomePrompt(Func<Task> show) : this(static () => true, show) { }

    /// <summary>
    /// Returns the prompts that are due, one after another. Stops when the player does something else, which is checked again after each wait.
    /// </summary>
    public static async IAsyncEnumerable<HomePrompt> FindDue(HomePrompt[] prompts, Func<bool> canSpeak)
    {
        foreach (var prompt in prompts)
        {
            if (canSpeak() && await prompt.IsDue() && canSpeak())
            {
                yield return prompt;
            }
        }
    }

    /// <summary>Returns false if nothing was shown, for example because a service didn't answer.</summary>
    public async Task<bool> Show()
    {
        int before = ServiceLocator.UI.DialogsShown;
        await show();
        return ServiceLocator.UI.DialogsShown > before;
    }

    private Task<bool> IsDue() => isDue();
}

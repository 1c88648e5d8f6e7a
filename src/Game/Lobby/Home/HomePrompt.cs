namespace Studio.Game;

/// <summary>Something that home tells the player by itself.</summary>
/// <param name="isDue">Asked when its turn comes.</param>
/// <param name="show">Ends when the player has seen it, or once its dialog is open.</param>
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

    /// <summary>A prompt that finds out itself whether there is something to show.</summary>
    public HomePrompt(Func<Task> show) : this(static () => true, show) { }

    /// <summary>
    /// Those that are due, one after the other, as long as the player can be spoken to. That is asked again after each question that had to
    /// wait for its answer: the player may have gone on meanwhile.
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

    /// <summary>Tells whether something came up: services that don't answer may keep it back.</summary>
    public async Task<bool> Show()
    {
        int before = ServiceLocator.UI.DialogsShown;
        await show();
        return ServiceLocator.UI.DialogsShown > before;
    }

    private Task<bool> IsDue() => isDue();
}

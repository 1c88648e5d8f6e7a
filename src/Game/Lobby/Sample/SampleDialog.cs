using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the frame that the game's dialogs stand in.</summary>
public sealed class SampleDialog : Component
{
    /// <summary>The player took the gift.</summary>
    public event Action? Taken;

    public event Action? Closing;

    private Task OnTake()
    {
        Taken?.Invoke();
        return Close();
    }

    private Task OnEscapePressed() => Close();

    private async Task Close()
    {
        Closing?.Invoke();
        await GetComponent<DialogMotion>()!.PlayClose();
        SceneObject.Destroy();
    }
}

/*
 * Sets the flag through a queued command and then reports it with an event.
 */
namespace Studio.Game;

/// <summary>Sets a flag of the player.</summary>
public sealed partial class UXScriptActionSetFlag : IUXScriptAction
{
    private const int EventDelayMs = 50;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig) => SetFlagAsync().WrapErrors();

    private async Task SetFlagAsync()
    {
        // Awaited first, so that SetFlagFtue is never raised before the command has finished; if
        // it throws, no event follows.
        await SetFlagCommand.Create(Flag, Value).Enqueue();
        await GameApp.Current.Waits.Milliseconds(EventDelayMs);
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { SetFlagFtue = new() });
    }
}

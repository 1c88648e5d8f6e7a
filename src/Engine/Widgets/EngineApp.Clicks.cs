namespace Studio.Engine;

public sealed partial class EngineApp
{
    /// <summary>Tells of every click on a button, whoever it belongs to: for click events, haptics and tutorials.</summary>
    public event Action<Button>? ButtonClicked;

    internal void OnButtonClicked(Button button) => ButtonClicked?.Invoke(button);
}

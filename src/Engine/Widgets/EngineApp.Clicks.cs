namespace Studio.Engine;

public sealed partial class EngineApp
{
    /// <summary>Raised for every click on any button: for click events, haptics and tutorials.</summary>
    public event Action<Button>? ButtonClicked;

    internal void OnButtonClicked(Button button) => ButtonClicked?.Invoke(button);
}

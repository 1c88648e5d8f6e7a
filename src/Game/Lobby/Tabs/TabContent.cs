using Studio.Engine;

namespace Studio.Game;

/// <summary>What one tab of a tab bar shows.</summary>
public class TabContent : Component
{
    public event Action? OnDisplayed;

    public event Action? OnHidden;

    /// <summary>The button that shows it.</summary>
    public TabButton? Button { get; protected set; }

    public virtual void Init(TabButton button) => Button = button;

    public virtual void Display()
    {
        OnDisplayed?.Invoke();
        SceneObject.SetActive(true);
    }

    public virtual void Hide()
    {
        OnHidden?.Invoke();
        SceneObject.SetActive(false);
    }

    /// <summary>The moment for what the tab tells the player by itself.</summary>
    public virtual Task PromptInterstitial() => Task.CompletedTask;
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>A panel that a button opens and closes.</summary>
public sealed class HamburgerSettingsWindow : Component
{
    public void Display() => SceneObject.SetActive(true);

    public void Hide() => SceneObject.SetActive(false);

    public void OnCloseClicked() => Hide();
}

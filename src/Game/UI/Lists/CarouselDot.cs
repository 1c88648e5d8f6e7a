using Studio.Engine;

namespace Studio.Game;

/// <summary>A dot that stands for one page.</summary>
public sealed class CarouselDot : Component, IPointerClick
{
    public SceneObject ActiveState = null!;
    public SceneObject InactiveState = null!;

    /// <summary>The player wants to see its page.</summary>
    public event Action? Clicked;

    public void Toggle(bool on)
    {
        ActiveState.SetActive(on);
        InactiveState.SetActive(!on);
    }

    void IPointerClick.OnPointerClick(PointerEvent e) => Clicked?.Invoke();
}

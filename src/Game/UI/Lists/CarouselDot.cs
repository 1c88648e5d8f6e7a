using Studio.Engine;

namespace Studio.Game;

/// <summary>The dot of one page.</summary>
public sealed class CarouselDot : Component, IPointerClick
{
    public SceneObject ActiveState = null!;
    public SceneObject InactiveState = null!;

    /// <summary>Raised when the player taps the dot.</summary>
    public event Action? Clicked;

    public void Toggle(bool on)
    {
        ActiveState.SetActive(on);
        InactiveState.SetActive(!on);
    }

    void IPointerClick.OnPointerClick(PointerEvent e) => Clicked?.Invoke();
}

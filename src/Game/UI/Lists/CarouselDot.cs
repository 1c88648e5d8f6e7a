using Studio.Engine;

namespace Studio.Game;

/// <summary>A dot that stands for one page.</summary>
public sealed class CarouselDot : Component
{
    public SceneObject ActiveState = null!;
    public SceneObject InactiveState = null!;

    public void Toggle(bool on)
    {
        ActiveState.SetActive(on);
        InactiveState.SetActive(!on);
    }
}

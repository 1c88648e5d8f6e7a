using Studio.Engine;

namespace Studio.Game;

/// <summary>Fills a group for limited-time offers while there are none.</summary>
public class LTOHUDWidget : Component
{
    public virtual bool CanShow() => false;

    public virtual void Render()
    {
    }
}

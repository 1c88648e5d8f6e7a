using Studio.Engine;

namespace Studio.Game;

/// <summary>Fills a place for offers while none runs.</summary>
public class LTOHUDWidget : Component
{
    public virtual bool CanShow() => false;

    public virtual void Render()
    {
    }
}

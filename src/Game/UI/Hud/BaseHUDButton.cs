using Studio.Engine;

namespace Studio.Game;

/// <summary>A button of the home screen that is there only while its feature has something to show.</summary>
public class BaseHUDButton : Component
{
    public virtual bool CanShow() => true;

    public virtual void Render() => SceneObject.SetActive(true);

    public virtual void Hide() => SceneObject.SetActive(false);
}

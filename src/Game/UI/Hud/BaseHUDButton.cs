using Studio.Engine;

namespace Studio.Game;

/// <summary>A button of the home screen that is there only while its feature has something to show.</summary>
public class BaseHUDButton : Component
{
    /// <summary>Something waits for the player behind it, which costs nothing.</summary>
    public virtual bool HasNews => false;

    /// <summary>There is nothing to do behind it for now.</summary>
    public virtual bool IsResting => false;

    /// <summary>The one for a place that all of these could take: what has news comes first, what rests comes last.</summary>
    public static T? Choose<T>(IEnumerable<T> buttons)
        where T : BaseHUDButton => buttons.MaxBy(button => button.HasNews ? 2 : button.IsResting ? 0 : 1);

    public virtual bool CanShow() => true;

    public virtual void Render() => SceneObject.SetActive(true);

    public virtual void Hide() => SceneObject.SetActive(false);
}

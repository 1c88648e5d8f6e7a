using Studio.Engine;

namespace Studio.Game;

/// <summary>A button of the home screen that is there only while its feature has something to show.</summary>
public class BaseHUDButton : Component
{
    /// <summary>When the player last looked at what is behind it, in seconds since the start.</summary>
    private double _lastLook = double.NegativeInfinity;

    /// <summary>Something waits for the player behind it, which costs nothing.</summary>
    public virtual bool HasNews => false;

    /// <summary>The player has never looked behind it.</summary>
    public virtual bool IsNew => false;

    /// <summary>There is nothing to do behind it for now.</summary>
    public virtual bool IsResting => false;

    /// <summary>
    /// The one for a place that all of these could take: what has news comes first, then what is new, and what rests comes last. Equals take turns: whoever has looked
    /// at one finds the next.
    /// </summary>
    public static T? Choose<T>(IEnumerable<T> buttons)
        where T : BaseHUDButton => buttons.OrderBy(button => button._lastLook).MaxBy(button => button.HasNews ? 3 : button.IsNew ? 2 : button.IsResting ? 0 : 1);

    /// <summary>The player looks at what is behind it.</summary>
    public void EndTurn() => _lastLook = App.Clock.RealTime;

    public virtual bool CanShow() => true;

    public virtual void Render() => SceneObject.SetActive(true);

    public virtual void Hide() => SceneObject.SetActive(false);
}

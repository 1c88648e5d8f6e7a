using Studio.Engine;

namespace Studio.Game;

/// <summary>A button of the home screen that is there only while its feature has something to show.</summary>
public class BaseHUDButton : Component
{
    /// <summary>Something waits for the player behind it, which costs nothing.</summary>
    public virtual bool HasNews => false;

    /// <summary>The player has never looked behind it.</summary>
    public virtual bool IsNew => false;

    /// <summary>There is nothing to do behind it for now.</summary>
    public virtual bool IsResting => false;

    /// <summary>The place is its own, and others have it only while this one isn't there.</summary>
    public virtual bool IsFirst => false;

    private int Rank => IsFirst ? 4 : HasNews ? 3 : IsNew ? 2 : IsResting ? 0 : 1;

    /// <summary>
    /// The one for a place that all of these could take: what has news comes first, then what is new, and what rests comes last. Equals take turns, a day each; whoever
    /// has looked at one finds the next.
    /// </summary>
    public static T? Choose<T>(IReadOnlyCollection<T> buttons)
        where T : BaseHUDButton
    {
        int best = buttons.Select(button => button.Rank).DefaultIfEmpty().Max();
        return Turns.ChooseForToday([.. buttons.Where(button => button.Rank == best)], static button => button.SceneObject.Name);
    }

    /// <summary>The player has looked behind it since the start.</summary>
    protected bool WasTapped { get; private set; }

    /// <summary>The player looks at what is behind it.</summary>
    public void EndTurn()
    {
        WasTapped = true;
        Turns.End(SceneObject.Name);
    }

    public virtual bool CanShow() => true;

    public virtual void Render() => SceneObject.SetActive(true);

    public virtual void Hide() => SceneObject.SetActive(false);
}

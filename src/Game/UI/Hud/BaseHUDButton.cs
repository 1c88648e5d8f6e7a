using Studio.Engine;

namespace Studio.Game;

/// <summary>A button of the home screen that is only shown while its feature is available.</summary>
public class BaseHUDButton : Component
{
    /// <summary>True if something free is waiting for the player in this feature.</summary>
    public virtual bool HasNews => false;

    /// <summary>True if the player has never opened this feature.</summary>
    public virtual bool IsNew => false;

    /// <summary>True if there is currently nothing to do in this feature.</summary>
    public virtual bool IsResting => false;

    /// <summary>True if this button takes precedence over all others that share its place.</summary>
    public virtual bool IsFirst => false;

    private int Rank => IsFirst ? 4 : HasNews ? 3 : IsNew ? 2 : IsResting ? 0 : 1;

    /// <summary>
    /// Selects the button for a place that several buttons share. Buttons with news come first, then new features; features with nothing to do come
    /// last. Buttons of equal rank take turns, one per day or until the player has tapped the current one.
    /// </summary>
    public static T? Choose<T>(IReadOnlyCollection<T> buttons)
        where T : BaseHUDButton
    {
        int best = buttons.Select(button => button.Rank).DefaultIfEmpty().Max();
        return Turns.ChooseForToday([.. buttons.Where(button => button.Rank == best)], static button => button.SceneObject.Name);
    }

    /// <summary>True if the player has tapped the button since the game started.</summary>
    protected bool WasTapped { get; private set; }

    /// <summary>Called when the player opens the feature. Lets the next button of equal rank have the place.</summary>
    public void EndTurn()
    {
        WasTapped = true;
        Turns.End(SceneObject.Name);
    }

    public virtual bool CanShow() => true;

    public virtual void Render() => SceneObject.SetActive(true);

    public virtual void Hide() => SceneObject.SetActive(false);
}

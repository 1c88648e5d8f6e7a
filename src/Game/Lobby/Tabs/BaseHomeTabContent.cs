namespace Studio.Game;

/// <summary>A tab of the home screen. It listens to the game only while it is displayed.</summary>
public abstract class BaseHomeTabContent : TabContent
{
    public override void Display()
    {
        base.Display();
        Subscribe();
    }

    public override void Hide()
    {
        base.Hide();
        Unsubscribe();
    }

    /// <summary>Begins to listen. What was subscribed before goes first.</summary>
    public virtual void Subscribe() => Unsubscribe();

    public virtual void Unsubscribe() { }

    protected override void OnDestroy() => Unsubscribe();
}

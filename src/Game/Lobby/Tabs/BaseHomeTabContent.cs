namespace Studio.Game;

/// <summary>A tab of the home screen. It listens to the game only while it is displayed.</summary>
public abstract class BaseHomeTabContent : TabContent
{
    private bool _isListening;

    /// <summary>The template by which the tab opens; 0 for none.</summary>
    public virtual int FeatureEtid => 0;

    /// <summary>The player can open the tab.</summary>
    public virtual bool CanOpen => FeatureEtid == 0 || Feature.IsUnlocked(FeatureEtid);

    /// <summary>The bar has a button for the tab.</summary>
    public virtual bool HasButton => CanOpen;

    /// <summary>How much waits there for the player: the button shows it, and nothing for 0.</summary>
    public virtual int News => 0;

    /// <summary>What has led here: "tab_bar", unless whoever opens the tab says otherwise.</summary>
    public string StatsSource { get; set; } = "tab_bar";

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
    public virtual void Subscribe()
    {
        Unsubscribe();
        _isListening = true;
    }

    public virtual void Unsubscribe() => _isListening = false;

    /// <summary>One that was never displayed may outlive the game that it would ask.</summary>
    protected override void OnDestroy()
    {
        if (_isListening)
        {
            Unsubscribe();
        }
    }
}

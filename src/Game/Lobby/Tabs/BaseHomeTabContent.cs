namespace Studio.Game;

/// <summary>A tab of the lobby. It subscribes to events only while it is displayed.</summary>
public abstract class BaseHomeTabContent : TabContent
{
    private bool _isListening;

    /// <summary>The template that defines when the tab is unlocked, or 0 if it always is.</summary>
    public virtual int FeatureEtid => 0;

    /// <summary>True if the player can open the tab.</summary>
    public virtual bool CanOpen => FeatureEtid == 0 || Feature.IsUnlocked(FeatureEtid);

    /// <summary>True if the tab bar has a button for the tab.</summary>
    public virtual bool HasButton => CanOpen;

    /// <summary>The number of pending things on the tab, which its button shows.</summary>
    public virtual int News => 0;

    /// <summary>Where in the game the tab was opened, for analytics. "tab_bar" unless the caller sets something else.</summary>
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

    /// <summary>Subscribes to events, after removing earlier subscriptions.</summary>
    public virtual void Subscribe()
    {
        Unsubscribe();
        _isListening = true;
    }

    public virtual void Unsubscribe() => _isListening = false;

    /// <summary>Tabs that were never displayed have nothing to unsubscribe from, and the game's managers may already be gone.</summary>
    protected override void OnDestroy()
    {
        if (_isListening)
        {
            Unsubscribe();
        }
    }
}

namespace Studio.Game;

/// <summary>A feature's button in the <see cref="FeatureBar"/>, shown while the feature is unlocked.</summary>
public abstract class FeatureBarButton : BaseHUDButton
{
    /// <summary>Buttons with the same place share it when the bar is full: only one of them is shown.</summary>
    public string? Place;

    private readonly OneAtATime _taps = new();

    /// <summary>The template that defines when the feature is unlocked.</summary>
    public abstract int FeatureEtid { get; }

    /// <summary>True if the feature also has a tab or a card in the lobby. A full bar then hides this button while the feature has no news.</summary>
    public virtual bool HasTab => false;

    public override bool HasNews => BadgeCount > 0;

    public override bool IsNew => FtueUnlockingFeaturesManager.IsNew(FeatureEtid);

    /// <summary>Number of things that are waiting for the player in this feature.</summary>
    public int Count => BadgeCount;

    /// <inheritdoc cref="Count"/>
    protected virtual int BadgeCount => 0;

    public override bool CanShow() => Feature.IsUnlocked(FeatureEtid);

    public override void Render()
    {
        base.Render();
        GetComponent<FeatureButton>()?.ShowBadge(BadgeCount, IsNew);
    }

    /// <summary>Opens the feature.</summary>
    public abstract Task OnClicked();

    /// <summary>Opens the feature and marks it as no longer new. Ignores a second tap while the feature opens.</summary>
    internal Task OnTapped()
    {
        // The bar is above the scene, so the scene can't block touches on it during a screen transition.
        if (ServiceLocator.UI.ActiveScene is { InputEnabled: false })
        {
            return Task.CompletedTask;
        }

        EndTurn();
        FtueUnlockingFeaturesManager.MarkMet(FeatureEtid);
        return _taps.Run(OnClicked);
    }
}

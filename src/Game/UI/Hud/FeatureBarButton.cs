namespace Studio.Game;

/// <summary>A feature's button in the <see cref="FeatureBar"/>, there while the feature is open.</summary>
public abstract class FeatureBarButton : BaseHUDButton
{
    /// <summary>Buttons that name the same place share it in a full bar: one at a time is there.</summary>
    public string? Place;

    private readonly OneAtATime _taps = new();

    /// <summary>The template that says when the feature opens.</summary>
    public abstract int FeatureEtid { get; }

    /// <summary>The feature has a tab or a card in the lobby, too: a full bar does without its button while nothing waits there.</summary>
    public virtual bool HasTab => false;

    public override bool HasNews => BadgeCount > 0;

    public override bool IsNew => FtueUnlockingFeaturesManager.IsNew(FeatureEtid);

    /// <summary>How many things wait for the player there.</summary>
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

    /// <summary>Opens the feature, which is no longer new from then on. A hasty second tap does nothing.</summary>
    internal Task OnTapped()
    {
        // The bar lies above the scene, which catches no touches there while one screen takes another's place.
        if (ServiceLocator.UI.ActiveScene is { InputEnabled: false })
        {
            return Task.CompletedTask;
        }

        EndTurn();
        FtueUnlockingFeaturesManager.MarkMet(FeatureEtid);
        return _taps.Run(OnClicked);
    }
}

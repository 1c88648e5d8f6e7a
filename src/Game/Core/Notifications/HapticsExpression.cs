namespace Studio.Game;

/// <summary>The ways in which a device can shake.</summary>
public enum HapticsExpression
{
    SelectionChange,
    ImpactLight,
    ImpactMedium,
    ImpactHeavy,
    NotificationSuccess,
    NotificationWarning,
    NotificationFailure,
}

/*
 * Lists the values that HapticsManager.PlayExpression hands to the device's Shake method.
 */
namespace Studio.Game;

/// <summary>The kinds of vibration.</summary>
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

/*
 * Gives typed access to the advert managers, which are stored and looked up through the locator's
 * shared Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AdMediationManager Ads { get => Get<AdMediationManager>(); set => Set(value); }

    public static ComplianceManager Compliance { get => Get<ComplianceManager>(); set => Set(value); }

    public static AdLadderManager AdLadders { get => Get<AdLadderManager>(); set => Set(value); }
}

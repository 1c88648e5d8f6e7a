/*
 * Gives the engagement features' managers typed properties over the locator's shared Get and Set.
 * A manager has to be set before code that reads it runs; the pick-a-prize dialog and its reward
 * path, for example, both reach the game through PickPrize.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static CollectionLevelManager CollectionLevelManager { get => Get<CollectionLevelManager>(); set => Set(value); }

    public static MegaRewardsManager MegaRewards { get => Get<MegaRewardsManager>(); set => Set(value); }

    /// <summary>
    /// Typed as the interface, so callers don't depend on which implementation was set.
    /// </summary>
    public static IRateAppManager RateApp { get => Get<IRateAppManager>(); set => Set(value); }

    public static MOTDManager MOTDs { get => Get<MOTDManager>(); set => Set(value); }

    public static XPromoManager XPromo { get => Get<XPromoManager>(); set => Set(value); }

    public static PiggyBankManager PiggyBank { get => Get<PiggyBankManager>(); set => Set(value); }

    /// <summary>
    /// In expressions inside this class, Task means this property and hides the framework's type:
    /// Task.CompletedTask needs its full name here.
    /// </summary>
    public static TaskManager Task { get => Get<TaskManager>(); set => Set(value); }

    public static LTOManager LTO { get => Get<LTOManager>(); set => Set(value); }

    public static ProgressiveIapManager ProgressiveIap { get => Get<ProgressiveIapManager>(); set => Set(value); }

    public static PersonalInviteLinkManager PersonalInviteLinkManager { get => Get<PersonalInviteLinkManager>(); set => Set(value); }

    public static PickPrizeManager PickPrize { get => Get<PickPrizeManager>(); set => Set(value); }

    public static TempleManager Temple { get => Get<TempleManager>(); set => Set(value); }

    public static WinStreakLadderManager WinStreakLadder { get => Get<WinStreakLadderManager>(); set => Set(value); }
}

/*
 * Gives typed access to services that the game shares. Each property holds nothing itself but
 * passes its own type to Get and Set.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static StorageManager StorageManager { get => Get<StorageManager>(); set => Set(value); }

    public static SocialManager Social { get => Get<SocialManager>(); set => Set(value); }

    public static PromoCodeManager PromotionCodeManager { get => Get<PromoCodeManager>(); set => Set(value); }

    public static LinkManager LinkManager { get => Get<LinkManager>(); set => Set(value); }

    public static RewardedPlayManager RewardedPlay { get => Get<RewardedPlayManager>(); set => Set(value); }
}

/*
 * Gives static access to this game's services by their type: the managers are read with Get and
 * replaced with Set, while Zomper is read-only and comes from Own.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static ZomperGameManager Zomper => Own<ZomperGameManager>();

    public static GameMatchManager Matches { get => Get<GameMatchManager>(); set => Set(value); }

    public static GameStakesManager GameStakes { get => Get<GameStakesManager>(); set => Set(value); }

    public static SuggestedMatchManager SuggestedMatchManager { get => Get<SuggestedMatchManager>(); set => Set(value); }

    public static FeatureHardBotManager FeatureHardBotManager { get => Get<FeatureHardBotManager>(); set => Set(value); }
}

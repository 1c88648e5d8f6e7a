/*
 * Gives static access to the managers of the game's rules. Most are fetched through Own, but the
 * regenerating resource manager uses Get and Set, so callers can assign another.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static RequirementManager Requirements => Own<RequirementManager>();

    public static GrantManager Grants => Own<GrantManager>();

    public static LevelManager LevelManager => Own<LevelManager>();

    public static ResourceConversionManager ResourceConversion => Own<ResourceConversionManager>();

    public static RegeneratingResourceManager RegeneratingResourceManager
    {
        get => Get<RegeneratingResourceManager>();
        set => Set(value);
    }
}

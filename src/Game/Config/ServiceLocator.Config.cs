/*
 * Gives typed access to the game's shared services through Get and Set. Set takes its type
 * argument from the property, so a service is registered under the declared type, such as
 * IMailComposer, and not under its own class.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static GlobalExperimentManager GlobalExperimentManager { get => Get<GlobalExperimentManager>(); set => Set(value); }

    /// <summary>Filled at its first use.</summary>
    public static IMailComposer Mail { get => Get<IMailComposer>() ?? (Mail = new MailProgram()); set => Set(value); }

    public static ProductCatalogManager ProductCatalog { get => Get<ProductCatalogManager>(); set => Set(value); }

    public static RemoteConfigurationManager RemoteConfiguration { get => Get<RemoteConfigurationManager>(); set => Set(value); }

    /// <summary>Empty unless the build registers one.</summary>
    public static ILevelDataManager? LevelData { get => Get<ILevelDataManager>(); set => Set(value!); }

    public static IS3Manager S3Manager { get => Get<IS3Manager>(); set => Set(value); }

    /// <summary>
    /// GameTime reads this at each call, so it must be set before the game's time is used.
    /// </summary>
    public static TimeManager Time { get => Get<TimeManager>(); set => Set(value); }

    public static UniversalGameConfigurationManager UniversalGameConfiguration
    {
        get => Get<UniversalGameConfigurationManager>();
        set => Set(value);
    }
}

namespace Studio.Game;

/// <summary>
/// Provides the shared game configuration to players in its experiment. A remote setting with the same key takes precedence if it is above 0.
/// </summary>
public sealed class UniversalGameConfigurationManager
{
    private UniversalGameConfiguration? _configuration;

    public bool Enabled => GameState.Player is { } player && IsEnabledForPlayer(player);

    public int ITTUnlockSeconds => Get("UGC_IttUnlockSeconds", _configuration?.UgcIttUnlockSeconds);

    public int ITTFrequencySeconds => Get("UGC_IttFrequencySeconds", _configuration?.UgcIttFrequencySeconds);

    public int RVUnlockSeconds => Get("UGC_RvUnlockSeconds", _configuration?.UgcRvUnlockSeconds);

    public int BannerUnlockSeconds => Get("UGC_BannerUnlockSeconds", _configuration?.UgcBannerUnlockSeconds);

    public int HardCurrencyStartingValue => Get("UGC_HardCurrencyStartingValue", _configuration?.UgcHardCurrencyStartingValue);

    public int PowerupCost1 => Get("UGC_Powerup1Cost", _configuration?.UgcPowerupCost1);

    public int PowerupCost2 => Get("UGC_Powerup2Cost", _configuration?.UgcPowerupCost2);

    public int PowerupCost3 => Get("UGC_Powerup3Cost", _configuration?.UgcPowerupCost3);

    public int PowerupCost4 => Get("UGC_Powerup4Cost", _configuration?.UgcPowerupCost4);

    public void Init(string? text) => _configuration = UniversalGameConfiguration.Parse(text);

    /// <summary>Returns true if the player is in the experiment and a configuration was received.</summary>
    public bool IsEnabledForPlayer(Player player) =>
        _configuration is not null && player.GetExperimentVariant(ExperimentNames.UniversalGameConfiguration, 0) > 0;

    private static int Get(string key, int? configured) =>
        ServiceLocator.RemoteConfiguration.GetInt(key, 0) is >= 1 and var value ? value : configured ?? 0;
}

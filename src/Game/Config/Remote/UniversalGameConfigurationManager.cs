namespace Studio.Game;

/// <summary>Prices and starting amounts that the services set for the players of an experiment. None are received yet.</summary>
public sealed class UniversalGameConfigurationManager
{
    public int HardCurrencyStartingValue { get; set; }

    public int PowerupCost1 { get; set; }

    public int PowerupCost2 { get; set; }

    public int PowerupCost3 { get; set; }

    public int PowerupCost4 { get; set; }

    public bool IsEnabledForPlayer(Player player) => player.GetExperimentVariant(ExperimentNames.UniversalGameConfiguration, 0) > 0;
}

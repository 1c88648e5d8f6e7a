using Studio.Engine;

namespace Studio.Game;

/// <summary>Sets the state by the player's variant of an experiment. Does nothing if the variant isn't listed.</summary>
public sealed class ExperimentStateSwitch : Component
{
    public string ExperimentName = "";
    public StateSwitch? StateSwitch;
    public List<ExperimentStateSwitchItem> Variants = [];

    protected override void OnEnable()
    {
        int variant = GameState.Player.GetExperimentVariant(ExperimentName, 0);
        if (Variants.Find(item => item.ExperimentVariant == variant) is { } chosen)
        {
            StateSwitch.SafeSetState(chosen.StateName);
        }
    }
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Chooses a switch's state by the player's variant of an experiment. A variant that is not listed changes nothing.</summary>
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

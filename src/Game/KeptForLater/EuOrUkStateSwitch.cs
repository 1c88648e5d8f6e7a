using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows one state to players in the USA and another one to everybody else.</summary>
public sealed class EuOrUkStateSwitch : Component
{
    public StateSwitch? StateSwitch;
    public string EuOrUkStateName = "";
    public string OtherStateName = "";

    protected override void OnEnable() => StateSwitch.SafeSetState(GameState.IsUSA ? OtherStateName : EuOrUkStateName);
}

using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows one state of a switch to players in the USA and another to all others.</summary>
public sealed class EuOrUkStateSwitch : Component
{
    public StateSwitch? StateSwitch;
    public string EuOrUkStateName = "";
    public string OtherStateName = "";

    protected override void OnEnable() => StateSwitch.SafeSetState(GameState.IsUSA ? OtherStateName : EuOrUkStateName);
}

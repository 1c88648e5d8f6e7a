using Studio.Engine;

namespace Studio.Game;

/// <summary>One match of a season.</summary>
public sealed class ZomperSeasonsMatchSlot : Component
{
    /// <summary>"empty", "win" or "loss".</summary>
    public StateSwitch StateSwitch = null!;

    public void SetEmpty() => StateSwitch.SetState("empty");

    public void SetWin() => StateSwitch.SetState("win");

    public void SetLoss() => StateSwitch.SetState("loss");
}

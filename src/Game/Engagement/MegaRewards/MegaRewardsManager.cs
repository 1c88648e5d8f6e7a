namespace Studio.Game;

/// <summary>Rewards of the outside offer wall. It is not connected yet, so there are none.</summary>
public sealed class MegaRewardsManager
{
    public bool IsAvailable(string placement, bool ignoreCooldown) => false;

    public void CleanUp()
    {
    }
}

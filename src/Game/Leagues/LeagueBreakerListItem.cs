using Studio.Engine;

namespace Studio.Game;

/// <summary>The divider below the ranks that are promoted, or above those that are relegated.</summary>
public sealed class LeagueBreakerListItem : BaseLeagueItem
{
    public SceneObject PromotionState = null!;
    public SceneObject DemotionState = null!;

    public override void SetData(LeagueRow row)
    {
        PromotionState.SetActive(row.Zone == LeagueZone.Promotion);
        DemotionState.SetActive(row.Zone == LeagueZone.Demotion);
    }
}

namespace Studio.Game;

public sealed partial class GrantManager
{
    /// <summary>Returns the grants whose requirements the current player meets.</summary>
    public List<Grant> GetRequirementPassingGrants(IList<Grant> grants)
    {
        var now = GameTime.Now;
        return [.. grants.Where(g => ServiceLocator.Requirements.CheckRequirements(g.Requirements, GameState.Player, now))];
    }

    /// <summary>Returns one combined grant per resource, followed by all other grants.</summary>
    public static List<Grant> GetFlattenedAndOtherGrants(IList<Grant> grants)
    {
        List<Grant> flattened = [], others = [];
        GetFlattenedGrants(grants, flattened, others);
        return [.. flattened, .. others];
    }

    /// <summary>Fills two lists, replacing their contents: one combined grant per resource, and all other grants unchanged.</summary>
    public static void GetFlattenedGrants(IList<Grant> grants, List<Grant> flattenedGrants, List<Grant> otherGrants)
    {
        flattenedGrants.Clear();
        otherGrants.Clear();
        foreach (var grant in grants)
        {
            if (grant.GrantType != GrantType.ResourceGrant)
            {
                otherGrants.Add(grant);
            }
            else if (flattenedGrants.Find(f => f.GrantSubjectId == grant.GrantSubjectId) is { } sum)
            {
                sum.GrantAmount += grant.GrantAmount;
            }
            else
            {
                flattenedGrants.Add(Grant.OfResource(grant.GrantSubjectId, grant.GrantAmount));
            }
        }
    }
}

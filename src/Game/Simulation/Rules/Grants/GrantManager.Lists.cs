namespace Studio.Game;

public sealed partial class GrantManager
{
    /// <summary>The grants that the current player would get now.</summary>
    public List<Grant> GetRequirementPassingGrants(IList<Grant> grants)
    {
        var now = GameTime.Now;
        return [.. grants.Where(g => ServiceLocator.Requirements.CheckRequirements(g.Requirements, GameState.Player, now))];
    }

    /// <summary>One grant for each resource, then the others.</summary>
    public static List<Grant> GetFlattenedAndOtherGrants(IList<Grant> grants)
    {
        List<Grant> flattened = [], others = [];
        GetFlattenedGrants(grants, flattened, others);
        return [.. flattened, .. others];
    }

    /// <summary>Replaces the contents of two lists: one grant for each resource with the sum of its amounts, and the others as they are.</summary>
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

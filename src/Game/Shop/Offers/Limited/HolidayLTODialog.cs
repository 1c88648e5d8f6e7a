namespace Studio.Game;

/// <summary>A limited-time offer that shows ad-free time first, as its most valuable part.</summary>
public sealed class HolidayLTODialog : LTOPromptDialog
{
    protected override IList<Grant> Sort(IList<Grant> grants)
    {
        var adFree = grants.FirstOrDefault(grant => grant.GrantType == GrantType.ExtendAdFreeGrant);
        return adFree is null ? grants : [adFree, .. grants.Where(grant => !ReferenceEquals(grant, adFree))];
    }
}

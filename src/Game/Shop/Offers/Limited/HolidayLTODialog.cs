namespace Studio.Game;

/// <summary>An offer whose best part is a time without adverts, which comes first.</summary>
public sealed class HolidayLTODialog : LTOPromptDialog
{
    protected override IList<Grant> Sort(IList<Grant> grants)
    {
        var adFree = grants.FirstOrDefault(grant => grant.GrantType == GrantType.ExtendAdFreeGrant);
        return adFree is null ? grants : [adFree, .. grants.Where(grant => !ReferenceEquals(grant, adFree))];
    }
}

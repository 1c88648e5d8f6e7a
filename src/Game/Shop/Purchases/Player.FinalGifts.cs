namespace Studio.Game;

// Records the grants that the player can't receive a second time, because they come from payments, codes or league rewards.
public sealed partial class Player
{
    /// <summary>Older payments can be removed, because they are finished at the store and won't be delivered again.</summary>
    private const int RememberedGifts = 100;

    /// <summary>Records a payment. Returns false if it was already recorded.</summary>
    internal bool RememberTransaction(string id)
    {
        if (GrantedTransactions.Contains(id))
        {
            return false;
        }

        GrantedTransactions.Add(id);
        while (GrantedTransactions.Count > RememberedGifts)
        {
            GrantedTransactions.RemoveAt(0);
        }

        return true;
    }

    /// <summary>Records the grants of a payment or promotion code.</summary>
    internal void RememberGift(string id, IEnumerable<Grant> grants)
    {
        NotePlay();
        var gift = new FinalGift { Id = id, Grants = { grants.Select(grant => grant.Clone()) } };
        foreach (var grant in gift.Grants)
        {
            // The requirements were already met, so they must not be checked again.
            grant.Requirements.Clear();
            if (grant.GrantType == GrantType.AlbumCardPackGrant)
            {
                // Remove the opened cards, so that the pack is opened again if it is granted in another copy of the player record.
                grant.MetaData = "";
                grant.NestedGrants.Clear();
            }
        }

        FinalGifts.Add(gift);
        while (FinalGifts.Count > RememberedGifts)
        {
            FinalGifts.RemoveAt(0);
        }
    }

    /// <summary>
    /// Takes over payments, codes and rewards from another copy of the player record, which is discarded in favour of this one. Each is granted only
    /// once.
    /// </summary>
    public void TakeOverGifts(Player other)
    {
        if (other.Id != Id)
        {
            // The other record belongs to a different player.
            return;
        }

        // Payments older than the first one that both copies know have already been removed from this copy, so they aren't new. Grants from older
        // versions of the game weren't recorded; the store or the promotion code may still deliver them.
        var payments = other.GrantedTransactions.SkipWhile(id => GrantedTransactions.Count >= RememberedGifts && !GrantedTransactions.Contains(id));
        List<string> news = [.. payments.Except(GrantedTransactions)];
        List<string> codes = [.. other.AppliedPromotionCodes.Except(AppliedPromotionCodes)];
        UsedCodesDue.Add(other.UsedCodesDue.Except(UsedCodesDue).Select(used => used.Clone()).ToList());
        if (other.GratisAccount && !GratisAccount)
        {
            GratisAccount = true;
            SubscriberRewards = other.SubscriberRewards?.Clone();
        }

        double adFreeMinutes = 0;
        foreach (var gift in other.FinalGifts.Where(gift => news.Contains(gift.Id) || codes.Contains(gift.Id)))
        {
            (codes.Contains(gift.Id) ? AppliedPromotionCodes : GrantedTransactions).Add(gift.Id);
            RememberGift(gift.Id, gift.Grants);

            adFreeMinutes += gift.Grants.Where(grant => grant.GrantType == GrantType.ExtendAdFreeGrant).Sum(grant => (double)grant.GrantAmount);
            GrantsDue.Add(FinalGifts[^1].Grants.Where(grant => grant.GrantType != GrantType.ExtendAdFreeGrant).Select(grant => grant.Clone()));
        }

        // Both copies may contain separate ad-free time. Adds the remaining time that was bought in the other copy before the later end date is used.
        if (other.AdFreeDate is { } end && Math.Min(adFreeMinutes, (end.ToDateTime() - ServiceLocator.Time.LatestTime).TotalMinutes) is >= 1 and var left)
        {
            ExtendAdFreeTime((int)left, GameTime.Now);
        }

        foreach (var (season, reward) in other.LeagueRewards.Where(reward => !LeagueRewards.ContainsKey(reward.Key)).ToList())
        {
            LeagueRewards[season] = reward.Clone();
            GrantsDue.Add(reward.ResourceGrants.Select(grant => grant.Clone()));
        }

        TakeOverPoints(other);
    }

    /// <summary>Merges subscriptions and ad-free time, so that they are the same whichever copy of the player record is kept.</summary>
    private void JoinPaidTime(Player other)
    {
        if (other.Id != Id)
        {
            return;
        }

        Subscriptions ??= new();
        Subscriptions.Join(other.Subscriptions ?? new());
        if (other.AdFreeDate is { } end && (AdFreeDate is null || AdFreeDate < end))
        {
            AdFreeDate = end.Clone();
        }
    }
}

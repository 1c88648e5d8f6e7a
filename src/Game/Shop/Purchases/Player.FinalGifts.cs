namespace Studio.Game;

// What the player has got for good: a store, a code or a league gives it no second time.
public sealed partial class Player
{
    /// <summary>Older payments are finished at the store, which does not bring them again.</summary>
    private const int RememberedGifts = 100;

    /// <summary>Remembers a payment; false when it is known.</summary>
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

    /// <summary>Remembers what a payment or a code has given.</summary>
    internal void RememberGift(string id, IEnumerable<Grant> grants)
    {
        NotePlay();
        var gift = new FinalGift { Id = id, Grants = { grants.Select(grant => grant.Clone()) } };
        foreach (var grant in gift.Grants)
        {
            // It was met when this was given.
            grant.Requirements.Clear();
            if (grant.GrantType == GrantType.AlbumCardPackGrant)
            {
                // It was opened here. Whoever is given it again opens it again.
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

    /// <summary>The player goes on with this record and gives another one up. What was got there for good is given here, once.</summary>
    public void TakeOverGifts(Player other)
    {
        if (other.Id != Id)
        {
            // Somebody else's file lies here.
            return;
        }

        // What lies before all that both know was forgotten here since. What an older version has given isn't remembered: the store or the code may still do so.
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

        // Both copies may hold time without adverts: what is left of the other's adds up here, before the later end counts.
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

    /// <summary>What was subscribed to, and how long there are no adverts, is the same in all copies of this record, whichever of them goes on.</summary>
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

/*
 * Reports ad revenue and watched videos to analytics and the attribution service. Both methods
 * compare a stored total with its new value to find the milestones just reached. The revenue sum
 * is changed directly on the player, while flags and the video counter are changed through
 * enqueued commands that aren't awaited.
 */
namespace Studio.Game;

// Tracks the ad revenue from the player.
public sealed partial class Player
{
    private const int MilestonesPerDollar = 2;

    /// <summary>Adds the revenue of an advert, and reports every half dollar. Called outside of commands, so it sends one to save the sum.</summary>
    public void TrackAdsRevenue(double rev, string currency)
    {
        var adjust = ServiceLocator.Adjust;
        adjust.LogAdsRevenue(rev, currency);
        double old = LifetimeAdsRevDollars;
        LifetimeAdsRevDollars = old + rev;
        // Counts the half-dollar steps crossed by this advert, which can be several: from 0.40 to
        // 1.10 gives floor(2.2) - floor(0.8) = 2. If no step is crossed, the loop doesn't run.
        double milestones = Math.Floor(MilestonesPerDollar * LifetimeAdsRevDollars) - Math.Floor(MilestonesPerDollar * old);
        bool isFirst = GetFlag("ad_rev_milestone_unique", 0) == 0;
        for (int i = 0; i < milestones; i++)
        {
            if (isFirst)
            {
                Stats.Count(StatsAction.ad_rev_50_cents_unique);
                adjust.LogEvent(AdjustManager.ad_rev_50_cents_unique);
                SetFlagCommand.Create("ad_rev_milestone_unique", 1).Enqueue().WrapErrors();
                // Keeps a second milestone in this call from repeating the unique event, whether
                // or not the enqueued flag command has run.
                isFirst = false;
            }

            Stats.Count(StatsAction.ad_rev_milestone, (StatsProp.currency, "USD"), (StatsProp.value, 1.0 / MilestonesPerDollar));
            adjust.LogEvent(AdjustManager.ad_rev_milestone);
        }

        DummyCommand.Create().Enqueue().WrapErrors();
    }

    /// <summary>Reports a rewarded video to the attribution service.</summary>
    public void LogRvAdjust()
    {
        var adjust = ServiceLocator.Adjust;
        int count = GetCounterValue("adjust_rvs_logged");
        SetCounterCommand.Create("adjust_rvs_logged", count + 1).Enqueue().WrapErrors();
        if (GetFlag("rv_adjust", 0) < 1)
        {
            adjust.LogEvent(AdjustManager.first_rewarded_ad);
            SetFlagCommand.Create("rv_adjust", 1).Enqueue().WrapErrors();
        }

        // The stored count excludes the current video, so a count of 39 makes this the 40th. Only
        // exact matches report a milestone.
        string? milestone = (count + 1) switch
        {
            40 => AdjustManager.rewarded_watched_40,
            80 => AdjustManager.rewarded_watched_80,
            100 => AdjustManager.rewarded_watched_100,
            150 => AdjustManager.rewarded_watched_150,
            250 => AdjustManager.rewarded_watched_250,
            _ => null,
        };
        if (milestone is not null)
        {
            adjust.LogEventOnce(milestone);
        }

        adjust.LogEvent(AdjustManager.rewarded_ad);
    }
}

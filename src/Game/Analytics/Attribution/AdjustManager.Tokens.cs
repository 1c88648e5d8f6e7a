namespace Studio.Game;

// The names under which the attribution service knows the game's events.
public sealed partial class AdjustManager
{
    public const string load_start = "e2c7hv";
    public const string enter_shop = "s8k3wd";
    public const string purchase = "g5n8tb";

    /// <summary>Subscriptions have no name there: only their revenue counts.</summary>
    public const string subscription_revenue = "";

    /// <summary>A purchase of five dollars or more.</summary>
    public const string large_purchase = "p6d3ln";

    public const string load_complete = "w4d6qk";
    public const string first_rewarded_ad = "q4x7ve";
    public const string rewarded_ad = "m2k9ta";
    public const string rewarded_watched_40 = "h6w3pz";
    public const string rewarded_watched_80 = "c8n5rd";
    public const string rewarded_watched_100 = "y1j7ul";
    public const string rewarded_watched_150 = "b3f6gs";
    public const string rewarded_watched_250 = "v9t2xo";
    public const string interstitial_impression = "u3d9fz";
    public const string ad_rev_milestone = "k5e8wi";
    public const string ad_rev_50_cents_unique = "r7a4mn";
}

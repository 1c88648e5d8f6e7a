namespace Studio.Game;

// The tokens of the game's events in the attribution service.
public sealed partial class AdjustManager
{
    public const string load_start = "e2c7hv";
    public const string daily_login = "e2wkz3";

    /// <summary>Sent for every fifth of the days counted by <see cref="daily_login"/>.</summary>
    public const string daily_login_5 = "hia5kd";

    public const string enter_shop = "s8k3wd";

    /// <summary>Sent when a bundle is offered.</summary>
    public const string see_offer = "y8w9n8";
    public const string purchase = "g5n8tb";

    /// <summary>Empty because subscriptions have no event tokens. Only their revenue is reported.</summary>
    public const string subscription_revenue = "";

    /// <inheritdoc cref="subscription_revenue"/>
    public const string subscription_pop = "";

    /// <inheritdoc cref="subscription_revenue"/>
    public const string sub_buy = "";

    /// <summary>Sent for purchases of five dollars or more.</summary>
    public const string purchase_5_plus = "p6d3ln";

    public const string load_complete = "w4d6qk";
    public const string first_rewarded_ad = "q4x7ve";
    public const string rewarded_ad = "m2k9ta";
    public const string rewarded_watched_40 = "h6w3pz";
    public const string rewarded_watched_80 = "c8n5rd";
    public const string rewarded_watched_100 = "y1j7ul";
    public const string rewarded_watched_150 = "b3f6gs";
    public const string rewarded_watched_250 = "v9t2xo";
    public const string interstitial_ad = "u3d9fz";

    /// <summary>Sent once, for the tenth interstitial.</summary>
    public const string itt_10 = "z2g7rq";

    public const string ad_rev_milestone = "k5e8wi";
    public const string ad_rev_50_cents_unique = "r7a4mn";
}

namespace Studio.Game;

/// <summary>What all dialogs say of a subscription: its price, its period, and the store's terms.</summary>
public static class SubscriptionDialogUtils
{
    /// <summary>The word for a billing period in days; empty for one that has no name.</summary>
    public static string GetDurationLabel(int nativeDuration) => nativeDuration switch
    {
        7 => Loc.alize(LocalizationSheet.IaplocalizationSheet, "sub_week"),
        30 => Loc.alize(LocalizationSheet.IaplocalizationSheet, "sub_month"),
        >= 365 => Loc.alize(LocalizationSheet.IaplocalizationSheet, "sub_year"),
        _ => "",
    };

    public static string GetDurationLabel(IAPComponent product) => GetDurationLabel(product.NativeDuration);

    /// <summary>"$2.99/week".</summary>
    public static string GetPromoText(IAPComponent product) => Describe("subscription_price", product);

    /// <summary>"$2.99 per week".</summary>
    public static string GetPriceSentence(IAPComponent product) => Describe("subscription_price_sentence", product);

    /// <summary>The terms that hold for a subscription, with its free days if it has some.</summary>
    public static string GetDisclaimer(IAPComponent product) =>
        product.NativePromotionDuration >= 1 ? GetDisclaimerTextWithPromoPeriod(product) : GetDisclaimerTextWithoutPromoPeriod(product);

    public static string GetDisclaimerTextWithPromoPeriod(IAPComponent product) => WithAcceptance(Describe("subscription_terms_free", product));

    public static string GetDisclaimerTextWithoutPromoPeriod(IAPComponent product) => WithAcceptance(Describe("subscription_terms", product));

    /// <summary>A text that opens a page of the maker.</summary>
    public static string Link(string text, string page) =>
        StringUtils.WrapWithRichTextColorTag($"<link={StringUtils.UriCombine(GameConstants.CompanyWebsiteUrl, page)}>{text}</link>", "blue");

    private static string Describe(string key, IAPComponent product) => Loc.alize(
        key,
        "price", product.LocalizedPrice ?? "",
        "period", GetDurationLabel(product),
        "days", StringUtils.FormatNumber(product.NativePromotionDuration));

    private static string WithAcceptance(string terms) => terms + " " + Loc.alize(
        "subscription_accept",
        "privacy", Link(Loc.alize("privacy_policy"), "privacy-policy"),
        "terms", Link(Loc.alize("terms_of_service"), "terms-of-use"));
}

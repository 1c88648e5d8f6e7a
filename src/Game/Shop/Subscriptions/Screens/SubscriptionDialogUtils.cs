namespace Studio.Game;

/// <summary>Texts about subscriptions that several dialogs share: the price, billing period and terms.</summary>
public static class SubscriptionDialogUtils
{
    /// <summary>Returns the name of a billing period, or an empty string if it has none.</summary>
    public static string GetDurationLabel(int nativeDuration) => nativeDuration switch
    {
        7 => Loc.alize(LocalizationSheet.IaplocalizationSheet, "sub_week"),
        30 => Loc.alize(LocalizationSheet.IaplocalizationSheet, "sub_month"),
        >= 365 => Loc.alize(LocalizationSheet.IaplocalizationSheet, "sub_year"),
        _ => "",
    };

    public static string GetDurationLabel(IAPComponent product) => GetDurationLabel(product.NativeDuration);

    /// <summary>Returns a text such as "$2.99/week".</summary>
    public static string GetPromoText(IAPComponent product) => Describe("subscription_price", product);

    /// <summary>Returns a text such as "$2.99 per week".</summary>
    public static string GetPriceSentence(IAPComponent product) => Describe("subscription_price_sentence", product);

    /// <summary>Returns the terms of a subscription, including its free trial, if any.</summary>
    public static string GetDisclaimer(IAPComponent product) =>
        product.NativePromotionDuration >= 1 ? GetDisclaimerTextWithPromoPeriod(product) : GetDisclaimerTextWithoutPromoPeriod(product);

    public static string GetDisclaimerTextWithPromoPeriod(IAPComponent product) => WithAcceptance(Describe("subscription_terms_free", product));

    public static string GetDisclaimerTextWithoutPromoPeriod(IAPComponent product) => WithAcceptance(Describe("subscription_terms", product));

    /// <summary>Returns a text with a link to a page of the company's website.</summary>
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

/*
 * Reads the look of an offer from the service's JSON, turning each missing value into an empty
 * string, so users of the record test for length and not for null.
 */
namespace Studio.Game;

/// <summary>The picture and texts of a partner offer.</summary>
public sealed record MegaRewardCreative(
    string RectangleImageUrl, string LogoBackgroundColor, string OfferText, string DescriptionText, string ButtonText, string DisclaimerText)
{
    public static MegaRewardCreative Parse(Dictionary<string, object?> raw) => new(
        raw.SafeGetString("rectangle_image_url") ?? "",
        raw.SafeGetString("logo_background_color") ?? "",
        raw.SafeGetString("offer_text") ?? "",
        raw.SafeGetString("description_text") ?? "",
        raw.SafeGetString("button_text") ?? "",
        raw.SafeGetString("disclaimer_text") ?? "");
}

namespace Studio.Game;

/// <summary>A gift card, as described by the partner that sends it.</summary>
public sealed class TremendousProduct
{
    /// <summary>The partner doesn't send cards for less than a dollar.</summary>
    public const int kMinUsdPennies = 100;

    private readonly Dictionary<string, object?> _content;

    private TremendousProduct(Dictionary<string, object?> content) => _content = content;

    public string ProductId => _content.SafeGetString("id");

    public string Name => ServiceNews.GetText(_content, "name");

    /// <summary>The name in English, for analytics.</summary>
    public string EnglishName => _content.SafeGetString("name");

    /// <summary>The legal text that the partner requires.</summary>
    public string Disclosure => ServiceNews.GetText(_content, "disclosure");

    /// <summary>The minimum balance in US cents.</summary>
    public int MinUsdPennies { get; private init; }

    private IEnumerable<Dictionary<string, object?>> Images => (_content.SafeGetList("images") ?? []).OfType<Dictionary<string, object?>>();

    /// <summary>Parses a product. Throws if it is invalid.</summary>
    public static TremendousProduct ParseFrom(Dictionary<string, object?> raw)
    {
        var product = raw.SafeGetDict("product") ?? throw new FormatException("tremendous product key is missing");
        var sku = product.SafeGetList("skus")?.FirstOrDefault() as Dictionary<string, object?> ?? [];
        var (min, max) = (sku.SafeGetFloat("min", -1), sku.SafeGetFloat("max", -1));
        return min < 0 || max < min ? throw new FormatException("invalid sku") : new(product) { MinUsdPennies = Math.Max(kMinUsdPennies, (int)MathF.Round(min * 100)) };
    }

    /// <summary>Returns the URL of the logo, or else of a picture of the card. Returns null if there is neither.</summary>
    public string? GetLogo() =>
        (Images.LastOrDefault(image => image.SafeGetString("type") == "logo") ?? Images.LastOrDefault(image => image.SafeGetString("type") == "card"))?.SafeGetString("src");
}

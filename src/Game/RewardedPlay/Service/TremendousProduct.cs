namespace Studio.Game;

/// <summary>A gift card, as the partner who would send it describes it.</summary>
public sealed class TremendousProduct
{
    /// <summary>No card is sent for less than a dollar.</summary>
    public const int kMinUsdPennies = 100;

    private readonly Dictionary<string, object?> _content;

    private TremendousProduct(Dictionary<string, object?> content) => _content = content;

    public string ProductId => _content.SafeGetString("id");

    public string Name => ServiceNews.GetText(_content, "name");

    /// <summary>The same in all languages, for analytics.</summary>
    public string EnglishName => _content.SafeGetString("name");

    /// <summary>What the partner wants to be told with it.</summary>
    public string Disclosure => ServiceNews.GetText(_content, "disclosure");

    /// <summary>The least balance that it takes.</summary>
    public int MinUsdPennies { get; private init; }

    private IEnumerable<Dictionary<string, object?>> Images => (_content.SafeGetList("images") ?? []).OfType<Dictionary<string, object?>>();

    /// <summary>Fails for what is no whole product.</summary>
    public static TremendousProduct ParseFrom(Dictionary<string, object?> raw)
    {
        var product = raw.SafeGetDict("product") ?? throw new FormatException("tremendous product key is missing");
        var sku = product.SafeGetList("skus")?.FirstOrDefault() as Dictionary<string, object?> ?? [];
        var (min, max) = (sku.SafeGetFloat("min", -1), sku.SafeGetFloat("max", -1));
        return min < 0 || max < min ? throw new FormatException("invalid sku") : new(product) { MinUsdPennies = Math.Max(kMinUsdPennies, (int)MathF.Round(min * 100)) };
    }

    /// <summary>The address of its picture: a logo, or else one of the card; null when there is none.</summary>
    public string? GetLogo() =>
        (Images.LastOrDefault(image => image.SafeGetString("type") == "logo") ?? Images.LastOrDefault(image => image.SafeGetString("type") == "card"))?.SafeGetString("src");
}

/*
 * Works out which characters a font must contain for prices beyond those the game's fonts already
 * share. The sign table is flattened into single characters, repeats are dropped, and the default
 * set built from code ranges is subtracted.
 */
namespace Studio.Game;

/// <summary>Finds the additional characters that a font needs for the prices of all countries.</summary>
public static partial class LocaleUtils
{
    /// <summary>
    /// Entries may be signs, abbreviations or whole phrases, because only their separate characters
    /// count; the Latin letters, spaces and commas in them disappear with the default set.
    /// </summary>
    private static readonly string[] _currencySigns =
    [
        "؋", "Ar", "฿", "B/.", "Br", "ruble", "₿", "Bs.S.", "₵", "¢", "c", "Ch.", "₡", "C$", "D", "ден", "دج", ".د.ب", "د.ع",
        "د.أ", "د.ك", ".د", "дин", "د.ت", "د.م.", "د.إ", "Db", "$", "peso", "₫", "֏", "Esc", "€", "ƒ",
        "Netherlands Antillean guilder (NAƒ)", "Ft", "FBu", "FCFA", "CFA", "F, Fr, fr", "FRw", "G", "gr", "₲", "h", "₴", "₭",
        "Kč", "kr", "kn", "Kz", "K", "ლ₾", "L", "Le", "лв.", "E, L (sing.)", "lp", "₺", "M", "₼", "KM", "MT", "₥", "Nfk", "₦",
        "Nu.", "UM", "T$", "MOP$", "p", "₱", "pt", "£", "LL", "P", "Q", "q", "R", "R$", "﷼", "ر.ع.", "ر.ق", "ر.س", "ر.ي", "៛",
        "RM", "₽", "Rf.", "₹", "₨", "SRe", "Rp", "₪", "Tsh", "Ksh", "Sh.So.", "USh", "S/", "SDR", "৳", "WS$", "₮", "VT", "₩",
        "¥￥", "zł",
    ];

    /// <summary>Returns the characters that every font of the game has.</summary>
    public static HashSet<char> GetDefaultChars()
    {
        (int First, int Last)[] ranges =
        [
            (0x20, 0x7E), (0xA0, 0xFF), (0x152, 0x153), (0x158, 0x159), (0x2000, 0x200F), (0x2012, 0x2022), (0x2026, 0x2026), (0x202A, 0x2030),
            (0x2032, 0x2034), (0x2039, 0x203A), (0x203C, 0x203C), (0x203E, 0x203E), (0x2044, 0x2044), (0x205E, 0x205E), (0x206A, 0x206F),
            (0x20AC, 0x20AC), (0x2122, 0x2122), (0x25A1, 0x25A1),
        ];
        // Both ends of a range are included, hence the + 1: 0x152 to 0x153 gives two characters.
        return [.. ranges.SelectMany(range => Enumerable.Range(range.First, range.Last - range.First + 1)).Select(code => (char)code)];
    }

    /// <summary>
    /// For example, "zł" adds only "ł", and "€" adds nothing because 0x20AC is a default character.
    /// </summary>
    public static string GetCurrencyCharacterString() => string.Concat(_currencySigns.SelectMany(sign => sign).Distinct().Except(GetDefaultChars()));
}

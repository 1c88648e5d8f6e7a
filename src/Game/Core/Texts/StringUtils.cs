namespace Studio.Game;

/// <summary>Helpers for texts.</summary>
public static partial class StringUtils
{
    /// <summary>The red of emphasised words.</summary>
    private const string EmphasisTextColor = "FF2E65";

    /// <summary>Turns the short marks that translators write into what labels understand.</summary>
    public static string ApplyWildCards(string text) => text
        .Replace("<strong>", $"<color=#{EmphasisTextColor}>", StringComparison.Ordinal)
        .Replace("<br>", "\n", StringComparison.Ordinal)
        .Replace("%APP_NAME%", GameConstants.AppDisplayName, StringComparison.Ordinal)
        .Replace("</strong>", "</color>", StringComparison.Ordinal);

    /// <summary>Joins the parts of an address by single slashes.</summary>
    public static string UriCombine(params ReadOnlySpan<string> uriParts)
    {
        string result = "";
        foreach (string part in uriParts)
        {
            result = string.IsNullOrWhiteSpace(result) ? part.Trim('/') : $"{result}/{part.Trim('/')}";
        }

        return result;
    }

    /// <summary>Makes the curly quotation marks of an editor the straight ones of JSON.</summary>
    public static string ScrubJsonString(string rawJson) => rawJson
        .Replace('\u201C', '"').Replace('\u201D', '"')
        .Replace('\u2018', '\'').Replace('\u2019', '\'');
}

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

    /// <summary>Makes the line breaks of a text the marks that translators write.</summary>
    public static string ReverseApplyWildCards(string text) => text.Replace("\n", "<br>", StringComparison.Ordinal);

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

    /// <summary>People write some JSON by hand, and their editors make quotation marks curly.</summary>
    public static string ScrubJsonString(string rawJson) => rawJson.ReplaceSmartQuotes();
}

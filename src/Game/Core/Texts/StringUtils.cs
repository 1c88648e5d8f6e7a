namespace Studio.Game;

public static partial class StringUtils
{
    /// <summary>The red colour of emphasized words.</summary>
    private const string EmphasisTextColor = "FF2E65";

    /// <summary>Replaces the short marks of translators with the markup of labels.</summary>
    public static string ApplyWildCards(string text) => text
        .Replace("<strong>", $"<color=#{EmphasisTextColor}>", StringComparison.Ordinal)
        .Replace("<br>", "\n", StringComparison.Ordinal)
        .Replace("%APP_NAME%", GameConstants.AppDisplayName, StringComparison.Ordinal)
        .Replace("</strong>", "</color>", StringComparison.Ordinal);

    /// <summary>Replaces the line breaks of a text with the marks of translators.</summary>
    public static string ReverseApplyWildCards(string text) => text.Replace("\n", "<br>", StringComparison.Ordinal);

    /// <summary>Joins the parts of an address with single slashes.</summary>
    public static string UriCombine(params ReadOnlySpan<string> uriParts)
    {
        string result = "";
        foreach (string part in uriParts)
        {
            result = string.IsNullOrWhiteSpace(result) ? part.Trim('/') : $"{result}/{part.Trim('/')}";
        }

        return result;
    }

    /// <summary>Straightens curly quotation marks, since some JSON is written by hand in editors that insert them.</summary>
    public static string ScrubJsonString(string rawJson) => rawJson.ReplaceSmartQuotes();
}

namespace Studio.Game;

/// <summary>Shortens texts.</summary>
public static partial class StringUtils
{
    /// <summary>Shortens a text that is too long and appends the message, unless the message alone would fill the limit.</summary>
    public static string TruncateString(string str, int maxLen, string truncateMessage)
    {
        if (str.Length <= maxLen || maxLen <= 0)
        {
            return maxLen <= 0 ? "" : str;
        }

        return truncateMessage.Length < maxLen ? str[..(maxLen - truncateMessage.Length)] + truncateMessage : str[..maxLen];
    }

    /// <summary>Shortens a text that is too long by replacing its middle with the message.</summary>
    public static string TruncateStringMiddle(string str, int maxLen, string truncateMessage)
    {
        if (str.Length <= maxLen || maxLen <= 0)
        {
            return maxLen <= 0 ? "" : str;
        }

        string message = truncateMessage.Length < maxLen ? truncateMessage : "";
        int half = (maxLen - message.Length) / 2;
        return str[..half] + message + str[^half..];
    }
}

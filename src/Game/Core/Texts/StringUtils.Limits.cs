namespace Studio.Game;

/// <summary>Cuts texts to a length.</summary>
public static partial class StringUtils
{
    /// <summary>Ends a text that is too long with a message, unless the message alone would fill it.</summary>
    public static string TruncateString(string str, int maxLen, string truncateMessage)
    {
        if (str.Length <= maxLen || maxLen <= 0)
        {
            return maxLen <= 0 ? "" : str;
        }

        return truncateMessage.Length < maxLen ? str[..(maxLen - truncateMessage.Length)] + truncateMessage : str[..maxLen];
    }

    /// <summary>Puts the message in the place of the middle of a text that is too long.</summary>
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

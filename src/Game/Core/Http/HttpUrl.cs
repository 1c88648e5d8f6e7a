using System.Buffers;
using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>Builds URLs with a query in the form that the services expect.</summary>
public static class HttpUrl
{
    private static readonly SearchValues<char> _escaped = SearchValues.Create("@&;:<>=?\"'/\\!#%+$,{}|^[]`");

    /// <param name="queryParams">Keys and values, in the order in which they appear in the query.</param>
    /// <param name="cacheBust">A unique number that makes the URL different from all earlier ones, or null.</param>
    /// <param name="hasBakedQueryString">True if the URL already has a query.</param>
    public static string Build(
        string url, IEnumerable<KeyValuePair<string, string>>? queryParams, long? cacheBust = null, bool hasBakedQueryString = false)
    {
        var result = new StringBuilder(url);
        char delimiter = '?';
        foreach (var (key, value) in queryParams ?? [])
        {
            result.Append(delimiter).Append(Escape(key)).Append('=').Append(Escape(value));
            delimiter = '&';
        }

        if (cacheBust is { } moment)
        {
            result.Append(hasBakedQueryString ? '&' : delimiter).Append("__cb=").Append(moment.ToString(CultureInfo.InvariantCulture));
        }

        return result.ToString();
    }

    private static string Escape(string text)
    {
        var result = new StringBuilder();
        foreach (byte b in Encoding.UTF8.GetBytes(text))
        {
            char c = (char)b;
            if (c == ' ')
            {
                result.Append('+');
            }
            else if (c is < ' ' or > '~' || _escaped.Contains(c))
            {
                result.Append('%').Append(b.ToString("x2", CultureInfo.InvariantCulture));
            }
            else
            {
                result.Append(c);
            }
        }

        return result.ToString();
    }
}

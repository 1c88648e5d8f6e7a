using System.Web;

namespace Studio.Game;

/// <summary>One opened link, of which only the arguments count.</summary>
public sealed record LinkActivation(IReadOnlyDictionary<string, string> Arguments)
{
    /// <summary>Reads "zomper://open?AppAction=…"; the last of two equal arguments counts.</summary>
    public static LinkActivation Parse(string address)
    {
        int query = address.IndexOf('?');
        var values = HttpUtility.ParseQueryString(query < 0 ? "" : address[(query + 1)..].Split('#')[0]);
        return new LinkActivation(values.AllKeys.OfType<string>().ToDictionary(key => key, key => values.GetValues(key)![^1]));
    }
}

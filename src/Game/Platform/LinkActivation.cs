using System.Web;

namespace Studio.Game;

/// <summary>A link that has opened the game. Only its arguments matter.</summary>
public sealed record LinkActivation(IReadOnlyDictionary<string, string> Arguments)
{
    /// <summary>Parses a link such as "zomper://open?AppAction=…". If an argument is repeated, the last one is used.</summary>
    public static LinkActivation Parse(string address)
    {
        int query = address.IndexOf('?');
        var values = HttpUtility.ParseQueryString(query < 0 ? "" : address[(query + 1)..].Split('#')[0]);
        return new LinkActivation(values.AllKeys.OfType<string>().ToDictionary(key => key, key => values.GetValues(key)![^1]));
    }
}

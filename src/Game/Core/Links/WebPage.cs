namespace Studio.Game;

/// <summary>Pages whose addresses come from outside: only safe ones of the web are opened.</summary>
public static class WebPage
{
    public static bool IsSafe(string address) => Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme == Uri.UriSchemeHttps;

    public static void Open(string address)
    {
        if (IsSafe(address))
        {
            GameApp.Current.Engine?.Host.OpenUrl(address);
        }
    }
}

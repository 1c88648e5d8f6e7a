namespace Studio.Game;

/// <summary>Opens pages of the web. Where no browser opens, the player reads the address.</summary>
public static class WebPage
{
    public static bool IsSafe(string address) => Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme == Uri.UriSchemeHttps;

    /// <summary>Opens a page whose address may come from outside: only a safe one.</summary>
    public static void Open(string address)
    {
        if (IsSafe(address) && GameApp.Current.Engine?.Host.OpenUrl(address) == false)
        {
            AlertDialog.Display(Loc.alize("page_address_title"), Loc.alize("page_address_body", "address", address), systemLayer: true).WrapErrors();
        }
    }
}

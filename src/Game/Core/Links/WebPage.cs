namespace Studio.Game;

/// <summary>Opens web pages. If no browser opens, shows the address to the player.</summary>
public static class WebPage
{
    public static bool IsSafe(string address) => Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme == Uri.UriSchemeHttps;

    /// <summary>Opens a page if its address is safe. The address may come from outside.</summary>
    public static void Open(string address)
    {
        if (IsSafe(address) && GameApp.Current.Engine?.Host.OpenUrl(address) == false)
        {
            AlertDialog.Display(Loc.alize("page_address_title"), Loc.alize("page_address_body", "address", address), systemLayer: true).WrapErrors();
        }
    }
}

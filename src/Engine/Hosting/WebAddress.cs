namespace Studio.Engine;

/// <summary>Distinguishes web addresses, which the desktop may open, from paths, which it would run.</summary>
public static class WebAddress
{
    public static bool CanOpen(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && !uri.IsFile && !uri.IsUnc;
}

namespace Studio.Engine;

/// <summary>Tells addresses that may be handed to the desktop from paths, which it would run.</summary>
public static class WebAddress
{
    public static bool CanOpen(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && !uri.IsFile && !uri.IsUnc;
}

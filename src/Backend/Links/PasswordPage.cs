namespace Studio.Backend;

/// <summary>The page that opens from mails for a forgotten password, because many mail programs don't open the game's own links.</summary>
internal static class PasswordPage
{
    public static void Map(WebApplication app) => app.MapGet(
        "/Password/{token}/{check}", (string token, string check, HttpContext context, LinkPages pages) => pages.Show(context, "password", "choose", LinkOf(token, check)));

    /// <summary>
    /// Returns the address of the page, or null if the setting "PublicAddress" is missing. The address in a request can't be trusted, since it could
    /// lead anywhere.
    /// </summary>
    public static string? Locate(PublicAddress address, string token, string check) =>
        address.Configured is { Length: > 0 } services ? $"{services}/Password/{token}/{check}" : null;

    /// <summary>Returns the link that opens the game, which then asks for the new password.</summary>
    public static string LinkOf(string token, string check) =>
        $"zomper://account?AppAction=ConfirmResetPassword&token={Uri.EscapeDataString(token)}&hash={Uri.EscapeDataString(check)}";
}

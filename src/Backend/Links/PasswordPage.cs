namespace Studio.Backend;

/// <summary>Where the mails for a forgotten password lead: many mail programs open no links of games.</summary>
internal static class PasswordPage
{
    public static void Map(WebApplication app) => app.MapGet(
        "/Password/{token}/{check}", (string token, string check, HttpContext context, LinkPages pages) => pages.Show(context, "password", "choose", LinkOf(token, check)));

    /// <summary>The address of the page; null where nobody has said how it is reached. What a request says of that could lead anywhere.</summary>
    public static string? Locate(PublicAddress address, string token, string check) =>
        address.Configured is { Length: > 0 } services ? $"{services}/Password/{token}/{check}" : null;

    /// <summary>Opens the game, which asks for the new password.</summary>
    public static string LinkOf(string token, string check) =>
        $"zomper://account?AppAction=ConfirmResetPassword&token={Uri.EscapeDataString(token)}&hash={Uri.EscapeDataString(check)}";
}

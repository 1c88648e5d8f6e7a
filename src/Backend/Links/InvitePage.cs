using System.Globalization;

namespace Studio.Backend;

/// <summary>The page that opens from the links that players send to their friends. It names the sender and opens the game.</summary>
internal sealed class InvitePage(Database database, ShareLinks links, Profiles profiles, LinkPages pages, TimeProvider time)
{
    /// <summary>The length of a link's id. It is followed by a letter that says how the link was sent.</summary>
    private const int IdLength = 32;

    public static void Map(WebApplication app) =>
        app.MapGet("/App/{app}/{link?}", (string? link, HttpContext context, InvitePage page) => page.Show(link ?? "", context));

    private IResult Show(string link, HttpContext context) => FindSender(link) is var (id, player, name)
        ? pages.Show(context, "invitation", "open", string.Create(CultureInfo.InvariantCulture, $"zomper://open?AppAction=InvitedByPlayer&PlayerId={player}&Link={id}"), name)
        : pages.Show(context, "welcome", "open", "zomper://open");

    /// <summary>Returns the player who created the link, as stored by the services. The address itself could name any player.</summary>
    private (string LinkId, long PlayerId, string Name)? FindSender(string link)
    {
        string id = link.Length > IdLength ? link[..IdLength] : link;
        using var connection = database.Open();
        return links.Find(connection, id, time.GetUtcNow().ToUnixTimeSeconds()) is { IsAppLink: true } found
            && profiles.Find(connection, found.PlayerId) is { IsDeleted: false } sender
                ? (found.LinkId, found.PlayerId, sender.PlainName)
                : null;
    }
}

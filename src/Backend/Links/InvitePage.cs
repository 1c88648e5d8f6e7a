using System.Globalization;
using System.Text.Encodings.Web;

namespace Studio.Backend;

/// <summary>Where the links lead that players send their friends: a page that names the sender, and opens the game.</summary>
internal sealed class InvitePage(Database database, ShareLinks links, Profiles profiles, TimeProvider time)
{
    /// <summary>The length of a link's id. The letter behind it tells how the link was sent.</summary>
    private const int IdLength = 32;

    public static void Map(WebApplication app) => app.MapGet("/App/{app}/{link?}", (string? link, HttpContext context, InvitePage page, PublicAddress address) =>
    {
        // The page shows what a player has chosen as a name: nothing in it may run.
        context.Response.Headers.ContentSecurityPolicy = "default-src 'none'; style-src 'unsafe-inline'";
        return Results.Text(page.Write(link ?? "", address.Of(context.Request)), "text/html; charset=utf-8");
    });

    private string Write(string link, string address)
    {
        var (title, target) = FindSender(link) is var (id, player, name)
            ? ($"{Encode(name)} wants to play with you!", string.Create(CultureInfo.InvariantCulture, $"zomper://open?AppAction=InvitedByPlayer&amp;PlayerId={player}&amp;Link={id}"))
            : ("Six dice, one rule: stop before your luck does.", "zomper://open");
        return $$"""
            <!DOCTYPE html>
            <html lang="en">
            <head>
            <meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>Zomper</title>
            <style>
            body { margin: 0; min-height: 100vh; display: flex; flex-direction: column; align-items: center; justify-content: center; gap: 28px; padding: 24px;
              box-sizing: border-box; text-align: center; font: 700 22px/1.4 system-ui, sans-serif; color: #fff; background: linear-gradient(#35C3FF, #4B86FF 45%, #7B4DFF) }
            .dice { font-size: 88px; line-height: 1 }
            h1 { margin: 0; font-size: 34px; overflow-wrap: anywhere }
            a { padding: 20px 64px; border-radius: 34px; font-size: 32px; color: #A64B08; text-decoration: none; background: linear-gradient(#FFE552, #FFA31A); box-shadow: 0 8px 0 #CF6A0E }
            p { margin: 0; max-width: 560px; font-size: 16px; font-weight: 500 }
            code { font-size: 15px; overflow-wrap: anywhere }
            </style>
            </head>
            <body>
            <div class="dice">🎲</div>
            <h1>{{title}}</h1>
            <a href="{{target}}">Open Zomper</a>
            <p>Nothing happens? Start Zomper once like this, and come back here:<br><code>Zomper --server {{Encode(address)}}</code></p>
            </body>
            </html>
            """;
    }

    /// <summary>The player who made the link, from the services' own record: the link itself could claim anybody.</summary>
    private (string LinkId, long PlayerId, string Name)? FindSender(string link)
    {
        string id = link.Length > IdLength ? link[..IdLength] : link;
        using var connection = database.Open();
        return links.Find(connection, id, time.GetUtcNow().ToUnixTimeSeconds()) is { IsAppLink: true } found
            && profiles.Find(connection, found.PlayerId) is { IsDeleted: false } sender
                ? (found.LinkId, found.PlayerId, sender.PlainName)
                : null;
    }

    private static string Encode(string text) => HtmlEncoder.Default.Encode(text);
}

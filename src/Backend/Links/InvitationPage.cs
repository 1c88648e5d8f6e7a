using System.Globalization;
using System.Net;

namespace Studio.Backend;

/// <summary>The page behind an invitation: it opens the game, which then shows who has sent it.</summary>
internal static class InvitationPage
{
    private const string Path = "/Invite/";

    /// <summary>Ids have so many signs. A letter behind them tells how the link was sent.</summary>
    private const int IdLength = 32;

    public static void MapInvitations(this WebApplication app) =>
        app.MapGet(Path + "{link}", (string link, HttpRequest request, Database database, ShareLinks links, Profiles profiles, PublicAddress address, TimeProvider time) =>
        {
            using var connection = database.Open();
            // A link of 33 signs is cut to its first 32, and the last sign is ignored here. The
            // length is tested first because the slice would throw for a shorter text.
            var invitation = link.Length is IdLength or IdLength + 1 ? links.Find(connection, link[..IdLength], time.GetUtcNow().ToUnixTimeSeconds()) : null;
            return invitation is { IsInvitation: true } && profiles.Find(connection, invitation.PlayerId) is { IsDeleted: false } inviter
                ? Show(
                    StatusCodes.Status200OK, $"{inviter.PlainName} wants to play with you!", "Six dice, one rule: stop before your luck does.",
                    $"""
                    <a href="{WebUtility.HtmlEncode(string.Create(CultureInfo.InvariantCulture, $"zomper://open?{invitation.Text}&Link={invitation.LinkId}"))}">Play</a>
                    <small>Does the game not find {WebUtility.HtmlEncode(inviter.PlainName)}? Start it with <code>--server {WebUtility.HtmlEncode(address.Of(request))}</code></small>
                    """)
                : Show(StatusCodes.Status404NotFound, "This invitation is over", "Ask your friend for a new one!", "");
        });

    /// <summary>
    /// The title and text must arrive as plain text, since they are encoded here and would
    /// otherwise be encoded twice. The last parameter is inserted as raw HTML, so the caller has to
    /// encode each value within it.
    /// </summary>
    private static IResult Show(int status, string title, string text, string more) => Results.Content(
        $$"""
        <!DOCTYPE html>
        <html lang="en">
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <title>Zomper</title>
        <style>
          body { min-height: 100vh; margin: 0; display: grid; place-content: center; justify-items: center; gap: 1.2em; padding: 1em; box-sizing: border-box; text-align: center;
            background: linear-gradient(#35c3ff, #4b86ff, #7b4dff) fixed; color: #fff; font: 800 1.1em Nunito, system-ui, sans-serif; }
          h1 { margin: 0; font-size: 2em; overflow-wrap: anywhere; text-shadow: 0 3px #2450be; }
          p { margin: 0; }
          a { padding: .5em 2em; border-radius: 1em; background: linear-gradient(#ffe552, #ffa31a); box-shadow: 0 5px #cf6a0e; color: #a64b08; font-size: 1.6em; text-decoration: none; }
          small { max-width: 26em; font-weight: 400; }
          code { overflow-wrap: anywhere; }
        </style>
        <h1>{{WebUtility.HtmlEncode(title)}}</h1>
        <p>{{WebUtility.HtmlEncode(text)}}</p>
        {{more}}
        """,
        "text/html", System.Text.Encoding.UTF8, status);
}

using System.Text.Encodings.Web;
using Microsoft.Net.Http.Headers;

namespace Studio.Backend;

/// <summary>
/// Small web pages that open the game, for mail programs and messengers that don't support the game's own links. They are in the browser's language.
/// </summary>
internal sealed class LinkPages(IConfiguration configuration, PublicAddress address)
{
    private const string Fallback = "en";

    /// <summary>The texts of each language, by name.</summary>
    private readonly Dictionary<string, Dictionary<string, string>> _texts = ServiceData.ReadTexts<string>(configuration, "link-pages.json");

    /// <param name="title">The name of the text above the button.</param>
    /// <param name="button">The name of the text on the button.</param>
    /// <param name="player">The player's name for the placeholder in the title.</param>
    public IResult Show(HttpContext context, string title, string button, string target, string player = "")
    {
        // Pages contain names that players have chosen, so scripts are blocked. The address contains secrets, so it isn't passed on to other sites.
        context.Response.Headers.ContentSecurityPolicy = "default-src 'none'; style-src 'unsafe-inline'";
        context.Response.Headers["Referrer-Policy"] = "no-referrer";
        context.Response.Headers.CacheControl = "no-store";
        string language = FindLanguage(context.Request);
        var texts = _texts[language];
        return Results.Text(
            $$"""
            <!DOCTYPE html>
            <html lang="{{language}}">
            <head>
            <meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>Zomper</title>
            <style>
            body { margin: 0; min-height: 100vh; display: flex; flex-direction: column; align-items: center; justify-content: center; gap: 28px; padding: 24px;
              box-sizing: border-box; text-align: center; font: 700 22px/1.4 system-ui, sans-serif; color: #fff; background: linear-gradient(#35C3FF, #4B86FF 45%, #7B4DFF) }
            .dice { font-size: 88px; line-height: 1 }
            h1 { margin: 0; font-size: 34px; overflow-wrap: anywhere }
            a { padding: 20px 48px; border-radius: 34px; font-size: 32px; color: #A64B08; text-decoration: none; background: linear-gradient(#FFE552, #FFA31A); box-shadow: 0 8px 0 #CF6A0E }
            p { margin: 0; max-width: 560px; font-size: 16px; font-weight: 500 }
            code { font-size: 15px; overflow-wrap: anywhere }
            </style>
            </head>
            <body>
            <div class="dice">🎲</div>
            <h1>{{texts[title].Replace("{name}", Encode(player), StringComparison.Ordinal)}}</h1>
            <a href="{{Encode(target)}}">{{texts[button]}}</a>
            <p>{{texts["help"]}}<br><code>Zomper --server {{Encode(address.Of(context.Request))}}</code></p>
            </body>
            </html>
            """,
            "text/html; charset=utf-8");
    }

    /// <summary>Returns the preferred language of the browser that the pages support, or English.</summary>
    private string FindLanguage(HttpRequest request) =>
        (StringWithQualityHeaderValue.TryParseList(request.Headers.AcceptLanguage, out var wanted) ? wanted : [])
            .OrderByDescending(language => language.Quality ?? 1).Select(language => language.Value.ToString().Split('-')[0].ToLowerInvariant())
            .FirstOrDefault(_texts.ContainsKey) ?? Fallback;

    private static string Encode(string text) => HtmlEncoder.Default.Encode(text);
}

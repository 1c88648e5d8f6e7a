/*
 * Answers three actions on share links for a player with a session: creating a link, reporting
 * that it was opened, and counting that it was sent. Answer picks a delegate for the action and
 * hands it to FirstAnswers.Change; links are read and written only inside that delegate, on the
 * connection it receives. Create checks its input before the delegate exists, while Use finds the
 * link within it and refuses unknown or expired ones there.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Creates short links that stand for texts of games, and resolves them.</summary>
internal sealed class LinkService(FirstAnswers answers, ShareLinks links, InstallAttributions attributions, Profiles profiles, Sessions sessions, TimeProvider time)
    : IJsonService
{
    private const int MaxLength = 2000;
    private const int MaxSourceLength = 100;
    private const string Invitation = "AppAction=InvitedByPlayer&PlayerId=";
    /// <summary>
    /// ShareLinks.Clear searches only the oldest rows, so it relies on one lifetime for all links:
    /// a longer-lived link at the front could keep expired ones behind it from being found.
    /// </summary>
    private static readonly TimeSpan _lifetime = TimeSpan.FromDays(30);

    public async Task<JsonObject> Answer(ServiceCall call)
    {
        long playerId = sessions.Require(call).PlayerId;
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        Func<SqliteConnection, JsonObject> change = call.Action switch
        {
            "Link/Create" => Create(call, playerId, now),
            "Link/Click" => Use(call, now, (connection, link) =>
            {
                // A player without a profile in the social service is new.
                if (link.IsAppLink && link.Text == Invitation + link.PlayerId.ToString(CultureInfo.InvariantCulture) && profiles.Find(connection, playerId) is null)
                {
                    // The text must name the link's own creator and nothing more: for creator 42,
                    // exactly AppAction=InvitedByPlayer&PlayerId=42.
                    attributions.Add(connection, link.PlayerId, playerId);
                }

                return new() { ["StructuredLink"] = link.ToJson(call.Number("AppId")) };
            }),
            "Link/LogSend" => Use(call, now, (connection, link) =>
            {
                links.NoteSend(connection, link.LinkId, Require(call.Text("Source"), MaxSourceLength));
                return [];
            }),
            _ => throw new RefusedException(ErrorCodes.UnreadableRequest),
        };
        return (await answers.Change(playerId, call, now, change)).Answer;
    }

    private Func<SqliteConnection, JsonObject> Create(ServiceCall call, long playerId, long now)
    {
        // The format "N" gives 32 hexadecimal digits without hyphens, the length to which the link
        // pages cut an address.
        var link = new ShareLink(
            Guid.NewGuid().ToString("N"), playerId, Require(call.Text("URL"), MaxLength), call.Flag("IsAppLink"), now, now + (long)_lifetime.TotalSeconds);
        return connection =>
        {
            links.Add(connection, link);
            return new() { ["StructuredLink"] = link.ToJson(call.Number("AppId")) };
        };
    }

    private Func<SqliteConnection, JsonObject> Use(ServiceCall call, long now, Func<SqliteConnection, ShareLink, JsonObject> work) => connection =>
        work(connection, links.Find(connection, call.Text("UniqueId"), now) ?? throw new RefusedException(ErrorCodes.UnreadableRequest));

    private static string Require(string text, int maxLength) =>
        text.Length > 0 && text.Length <= maxLength ? text : throw new RefusedException(ErrorCodes.UnreadableRequest);
}

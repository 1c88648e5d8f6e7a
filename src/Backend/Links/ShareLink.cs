using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A text for games that a player shares under a short id.</summary>
internal sealed record ShareLink(string LinkId, long PlayerId, string Text, bool IsAppLink, long CreatedOn, long ExpiresOn)
{
    public JsonObject ToJson(long appId) => new()
    {
        ["AppId"] = appId,
        ["CreatedByPlayer"] = PlayerId,
        ["CreatedOn"] = CreatedOn,
        ["ExpiresOn"] = ExpiresOn,
        ["URL"] = Text,
        ["IsAppLink"] = IsAppLink,
        ["UniqueID"] = LinkId,
    };
}

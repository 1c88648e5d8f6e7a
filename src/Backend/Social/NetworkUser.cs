using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>What another social network calls a player. Only the player hears of it.</summary>
internal sealed record NetworkUser(long PlayerId, long NetworkId, string FirstName, string LastName, string Email, string PictureUrl)
{
    public JsonObject ToJson() => new()
    {
        ["FacebookId"] = NetworkId,
        ["FirstName"] = FirstName,
        ["LastName"] = LastName,
        ["Email"] = Email,
        ["ProfilePicUrl"] = PictureUrl,
    };
}

using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A player's profile in another social network. Only the player can see it.</summary>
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

using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>The prize for a range of positions in a leaderboard or, in solo events, for reaching a threshold.</summary>
/// <param name="Chest">The chest in which the prize is shown.</param>
/// <param name="Gems">The number of gems.</param>
/// <param name="First">The first position, starting at 0.</param>
/// <param name="Last">The last position. In solo events, the points needed for the prize.</param>
internal sealed record EventPrize(string Chest, int Gems, int First = 0, int Last = 0) : ICheckedRecord
{
    public void Check() => ICheckedRecord.Require(First <= Last, "The first place of a prize can't be after its last one");

    /// <summary>Returns the prize in the format that games read.</summary>
    public JsonObject ToJson() => new()
    {
        ["ThresholdType"] = 0,
        ["StartThreshold"] = First,
        ["EndThreshold"] = Last,
        ["Presentation"] = "chest-" + Chest,
        ["Rewards"] = new JsonObject
        {
            ["ChestType"] = Chest,
            ["Grants"] = new JsonArray(new JsonObject { ["grantType"] = "ResourceGrant", ["grantSubjectId"] = "e_resource_gems", ["grantAmount"] = Gems }),
        },
    };
}

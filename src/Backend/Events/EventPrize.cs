using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>What some places of a table win.</summary>
/// <param name="Chest">The chest that it comes in.</param>
/// <param name="Gems">How many there are.</param>
/// <param name="First">The first place, counted from 0.</param>
/// <param name="Last">The last one. Where each player plays alone, it is the points that the prize takes.</param>
internal sealed record EventPrize(string Chest, int Gems, int First = 0, int Last = 0) : ICheckedRecord
{
    public void Check() => ICheckedRecord.Require(First <= Last, "The first place of a prize can't be after its last one");

    /// <summary>Gives the form in which games read it.</summary>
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
